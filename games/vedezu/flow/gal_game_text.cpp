// Pages of text with pictures: help, and the endings. Commands in the text lay them out:
//
//     ^P                    a page begins (at its start); its last line is followed by the next ^P, or by
//     ^E                    the end
//     ^C d                  colour d, a hexadecimal digit
//     ^G y,x,picture        a picture: the lines beside it are shorter
//     ^T y,x,picture,time   one that appears after so many retraces, and moves no line
//     ^L y,x                goes on there
//     ^B y,x,w,h            blanks an area
//
// Numbers may stand between any other letters.
#include <algorithm>
#include <cctype>

#include "base/text.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

// Lays out marked-up text as pages on the screen. The functions share one reading position,
// help_ptr, together with the print position, the colour and the left and right ends of the lines.
// _open_text goes through the whole text once to count pages and load pictures. After that
// PageLayout draws one page per call, handing what it finds to HandleCommand, HandleChar or
// HandleWord until help_full_page is set. help_ptr then stands on the next ^P or ^E, where the
// following call goes on.
static constexpr int FIRST_LINE = 10, LINE = 10;  // pixels
static constexpr int GROUND = 4;                  // the page's colour; letters change it by exclusive or

static bool is_digit(int letter) { return letter >= '0' && letter <= '9'; }

// Bytes from 128 on are negative; outside the text there are zeros.
int GalGame::_help_char(int ahead) const {
    const int at = help_ptr + ahead;
    return at >= 0 && size_t(at) < help_text.size() ? int8_t(help_text[size_t(at)]) : 0;
}

// Standing just behind the last letter is allowed, and _help_char gives 0 there; one step further
// quits. Loops that search for a letter rely on this to end when it is missing.
void GalGame::_help_step(const char *where) {
    if (size_t(++help_ptr) > help_text.size()) Quit(text_format("%s: read past the end of the text", where));
}

// '^' and one of these letters
bool GalGame::_help_command(std::string_view letters) const {
    return _help_char(0) == '^' && letters.find(char(std::toupper(uint8_t(_help_char(1))))) != std::string_view::npos;
}

void GalGame::RipToEOL() {
    while (_help_char(0) != '\n') _help_step("RipToEOL");
    _help_step("RipToEOL");
}

// Skips to the next digit, whatever comes before it, and stops on the letter after the number.
// With "12,5" it goes from 1 to 1 * 10 + 2 = 12, and the next call skips the comma and returns 5.
// Bigger numbers stay at 65535, so the product can't overflow.
int GalGame::ParseNumber() {
    constexpr int LARGEST = 65535;
    while (!is_digit(_help_char(0))) _help_step("ParseNumber");
    int number = 0;
    for (; is_digit(_help_char(0)); _help_step("ParseNumber"))
        number = std::min(number * 10 + _help_char(0) - '0', LARGEST);
    return number;
}

// help_ptr may be on the '^' or on the letter after it, as ParseNumber skips both. The rest of the
// line goes with its line end, so the command adds no empty line.
void GalGame::ParsePicCommand() {
    help_y = ParseNumber(), help_x = ParseNumber(), help_pic = ParseNumber();
    RipToEOL();
}

void GalGame::ParseTimedCommand() {
    help_y = ParseNumber(), help_x = ParseNumber(), help_pic = ParseNumber(), help_delay = ParseNumber();
    RipToEOL();
}

void GalGame::_draw_help_picture() {
    const int picture = help_pic - ca_gfxInfoE.offBitmaps;
    if (picture < 0 || picture >= ca_gfxInfoE.numBitmaps) Quit("tried to render a graphics chunk with invalid ID");
    VH_DrawBitmap(help_x, help_y, help_pic);
}

void GalGame::TimedPicCommand() {
    ParseTimedCommand();
    // The page as laid out so far is shown before the wait, and the picture is drawn after it.
    VL_GetTics(1);
    VL_Present();
    VL_DelayTics(help_delay);
    _draw_help_picture();
}

void GalGame::_picture_beside_lines() {
    constexpr int MIDDLE = VL_EGAVGA_GFX_WIDTH / 2, GAP = 8;
    ParsePicCommand();
    _draw_help_picture();
    // _draw_help_picture has already quit if the number isn't a bitmap's, so the index is valid
    // here.
    const PictureSize &size = VH_GetBitmapTableEntry(help_pic - ca_gfxInfoE.offBitmaps);
    // Line n is printed at 10 + 10 * n. A picture at y 30 that is 40 high takes lines (30 - 10) /
    // 10 = 2 to (70 - 10) / 10 = 6.
    const int w = size.width * 8, first = std::max((help_y - FIRST_LINE) / LINE, 0);
    const int last = std::min((help_y + size.height - FIRST_LINE) / LINE, HELP_LINES - 1);
    for (int line = first; line <= last; ++line) {
        if (help_x + w / 2 > MIDDLE)
            help_line_endx[size_t(line)] = help_x - GAP;
        else
            help_line_startx[size_t(line)] = help_x + w + GAP;
    }
    // The current line may be one of those just moved, but its start was already taken over. Text
    // that is further right stays there.
    us_printX = int16_t(std::max<int>(us_printX, help_line_startx[size_t(help_line)]));
}

void GalGame::HandleCommand() {
    // help_ptr stays on the '^', because the next PageLayout expects to find its ^P there.
    if (_help_command("PE")) {  // the next page begins here
        help_full_page = true;
        return;
    }
    _help_step("HandleCommand");
    const int command = std::toupper(uint8_t(_help_char(0)));
    if (command == 'C') {
        _help_step("HandleCommand");
        const int digit = std::toupper(uint8_t(_help_char(0)));
        if (is_digit(digit)) us_printColour = uint8_t(digit - '0');
        if (digit >= 'A' && digit <= 'F') us_printColour = uint8_t(digit - 'A' + 10);
        // Undoes the ground in advance: for colour 10 it keeps 10 ^ 4 = 14, and 14 over the ground
        // 4 shows as 10.
        us_printColour ^= GROUND;
        _help_step("HandleCommand");
    } else if (command == 'G') {
        _picture_beside_lines();
    } else if (command == 'T') {
        TimedPicCommand();
    } else if (command == 'L') {
        // Rounds down to a whole line: y 47 gives (47 - 10) / 10 = 3, which is printed at 40. The
        // clamp keeps the index inside the arrays of line ends.
        help_line = std::clamp((ParseNumber() - FIRST_LINE) / LINE, 0, HELP_LINES - 1);
        us_printY = int16_t(FIRST_LINE + LINE * help_line);
        us_printX = int16_t(ParseNumber());
        RipToEOL();
    } else if (command == 'B') {
        const int y = ParseNumber(), x = ParseNumber(), w = ParseNumber(), h = ParseNumber();
        VH_Bar(x, y, w, h, GROUND);
    }
}

// What doesn't fit on the page is never shown.
void GalGame::NewLine() {
    if (++help_line < HELP_LINES) {
        us_printX = int16_t(help_line_startx[size_t(help_line)]);
        us_printY = int16_t(us_printY + LINE);
        return;
    }
    help_full_page = true;
    while (!_help_command("PE")) _help_step("NewLine");
}

void GalGame::HandleChar() {
    // Looked up before the step, since afterwards help_ptr is on another letter.
    const bool line_ends = _help_char(0) == '\n';
    _help_step("PageLayout");
    if (line_ends) NewLine();
}

void GalGame::HandleWord() {
    constexpr size_t TOO_LONG = 80;
    constexpr int BLANK = 7;
    std::string word;
    do {
        word += char(_help_char(0));
        if (word.size() == TOO_LONG) Quit("PageLayout: Word limit exceeded");
        _help_step("PageLayout");
    } while (_help_char(0) > ' ');

    const int width = VH_MeasurePropString(word, us_printFont).w;
    // Pictures can make the next line too narrow as well, so this repeats until the word fits. If
    // the page fills up, NewLine has already gone on to the next page's mark and the word is
    // dropped.
    while (help_line_endx[size_t(help_line)] < us_printX + width) {
        NewLine();
        if (help_full_page) return;
    }
    VH_DrawPropString(word, us_printX, us_printY, us_printFont, us_printColour);
    us_printX = int16_t(us_printX + width);
    for (; _help_char(0) == ' '; _help_step("PageLayout")) us_printX = int16_t(us_printX + BLANK);
}

void GalGame::_draw_page_frame(bool with_status) {
    VH_Bar(0, 0, VL_EGAVGA_GFX_WIDTH, VL_EGAVGA_GFX_HEIGHT, GROUND);
    VH_DrawBitmap(0, 0, CK_CHUNKNUM("PIC_BORDERTOP"));
    VH_DrawBitmap(0, 8, CK_CHUNKNUM("PIC_BORDERLEFT"));
    VH_DrawBitmap(312, 8, CK_CHUNKNUM("PIC_BORDERRIGHT"));
    if (with_status)
        VH_DrawBitmap(8, 176, CK_CHUNKNUM("PIC_BORDERBOTTOMSTATUS"));
    else
        VH_DrawBitmap(8, 192, CK_CHUNKNUM("PIC_BORDERBOTTOM"));
}

void GalGame::PageLayout(bool show_status) {
    constexpr int TEXT_COLOUR = 10, STATUS_COLOUR = 8, LEFT = 10, RIGHT = 310;
    const Meanwhile colour(us_printColour, uint8_t(TEXT_COLOUR));
    VL_SetScrollCoords(0, 0);
    if (ck_currentEpisode_ep == EP_CK6)
        VH_Bar(0, 0, VL_EGAVGA_GFX_WIDTH, VL_EGAVGA_GFX_HEIGHT, GROUND);
    else
        _draw_page_frame(show_status);
    // Pictures on the page before may have moved these.
    help_line_startx.fill(LEFT), help_line_endx.fill(RIGHT);
    us_printX = LEFT, us_printY = FIRST_LINE;
    help_line = 0;
    help_full_page = false;

    while (_help_char(0) <= ' ') _help_step("PageLayout");
    if (!_help_command("P")) Quit("PageLayout: Text not headed with ^P");
    // The page's own ^P must be passed before the loop, or HandleCommand would take it for the
    // next page and end this one empty.
    RipToEOL();
    while (!help_full_page) {
        if (_help_char(0) == '^')
            HandleCommand();
        else if (_help_char(0) <= ' ')
            HandleChar();
        else
            HandleWord();
    }
    ++help_cur_page;
    if (show_status)
        VH_DrawPropString(text_format("pg %d of %d", help_cur_page, help_num_pages), 218, 186, us_printFont,
                          STATUS_COLOUR);
}

// Goes back by one mark. After page 3 was drawn, help_ptr is on the mark behind it, so one call
// leads to page 3 again and a second one to page 2. The counter falls each time because PageLayout
// raises it again.
void GalGame::BackPage() {
    --help_cur_page;
    do {
        if (--help_ptr < 0) Quit("BackPage: read past the end of the text");
    } while (!_help_command("P"));
}

// Before the first page: counts them all, and brings their pictures into memory.
void GalGame::CacheLayoutGraphics() {
    constexpr int LONGEST = 30000;
    help_ptr = help_cur_page = help_num_pages = 0;
    if (help_text.empty()) return;
    for (const int border :
         {CK_CHUNKNUM("PIC_BORDERTOP"), CK_CHUNKNUM("PIC_BORDERLEFT"), CK_CHUNKNUM("PIC_BORDERRIGHT"),
          CK_CHUNKNUM("PIC_BORDERBOTTOM"), CK_CHUNKNUM("PIC_BORDERBOTTOMSTATUS")})
        CA_MarkGrChunk(border);
    while (!_help_command("E")) {
        if (_help_command("P")) ++help_num_pages;
        if (_help_command("G"))
            ParsePicCommand(), CA_MarkGrChunk(help_pic);
        else if (_help_command("T"))
            ParseTimedCommand(), CA_MarkGrChunk(help_pic);
        else
            ++help_ptr;
        // Behind the text _help_char gives zeros, so without a ^E the search ends here.
        if (help_ptr >= LONGEST) Quit("CacheLayoutGraphics: No ^E to terminate file!");
    }
    CA_CacheMarks("");
    help_ptr = 0;
}

void GalGame::_open_text(int chunk) {
    help_text = _take_chunk(chunk);
    CacheLayoutGraphics();
}

}  // namespace vedezu
