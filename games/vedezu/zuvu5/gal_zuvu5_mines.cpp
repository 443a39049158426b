// The vizaduri's mines, which hunt Zuvu tile by tile, and the QED, which only their splinters can destroy.
//
// A mine's velX: units left to the next tile; user2 and user3: where its eye is, from its corner; user4: the eye's
// sprite.
#include <algorithm>
#include <cstdlib>
#include <utility>

#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

void GalZuvu5::CK5_SpawnMine(int tileX, int tileY) {
    CK_object &mine = new_creature(tileX, tileY, CT5_Mine, CK_INT("CK5_MineSpawnYOffset", -497));
    mine.yDirection = IN_motion_None;
    mine.clipped = CLIP_not;
    mine.user2 = int16_t(CK_INT("CK5_MineDotXOffset", 256));
    mine.user3 = int16_t(CK_INT("CK5_MineDotYOffset", 208));
    CK_SetAction(mine, CK_ACTION("CK5_ACT_Mine2"));
    mine.velX = TILEGLOBAL;
    for (int direction = CD_north; direction <= CD_west; ++direction)
        if (CK5_Walk(mine, direction)) return;
}

// ---- Its way

bool GalZuvu5::CK5_MinePathClear(int tileX, int tileY) const {
    const int w = CK_INT("CK5_MinePathTileWidth", 3), h = CK_INT("CK5_MinePathTileHeight", 2);
    for (int y = tileY; y < tileY + h; ++y)
        for (int x = tileX; x < tileX + w; ++x) {
            const int tile = CA_TileAtPos(x, y, 1);
            if (TI_ForeTop(tile) || TI_ForeBottom(tile) || TI_ForeLeft(tile) || TI_ForeRight(tile)) return false;
        }
    return true;
}

bool GalZuvu5::CK5_Walk(CK_object &mine, int direction) {
    if (direction < CD_north || direction > CD_west) Quit("CK5_Walk: Bad Dir");
    const int dx = ck_infoplaneArrowsX[size_t(direction)], dy = ck_infoplaneArrowsY[size_t(direction)];
    const int x = RF_UnitToTile(u16(mine.posX + ck_nextX)), y = RF_UnitToTile(u16(mine.posY + ck_nextY));
    if (!CK5_MinePathClear(x + dx, y + dy)) return false;
    mine.xDirection = int16_t(dx);
    mine.yDirection = int16_t(dy);
    return true;
}

// First along the axis on which Zuvu is nearer, up or down if both are alike; then along the other, straight on,
// anywhere, and only then back.
void GalZuvu5::CK5_SeekZuvu(CK_object &mine) {
    constexpr int NONE = -1;
    const auto towards = [](int distance, int positive, int negative) {
        return distance > 0 ? positive : distance < 0 ? negative : NONE;
    };
    const int current =
        mine.xDirection ? towards(mine.xDirection, CD_east, CD_west) : towards(mine.yDirection, CD_south, CD_north);
    if (current == NONE) Quit("CK5_SeekZuvu: Bad Mine Direction");
    const int back = (current + 2) & 3;
    const int dx = ck_zuvuObj->posX - (mine.posX + ck_nextX), dy = ck_zuvuObj->posY - (mine.posY + ck_nextY);
    int first = towards(dy, CD_south, CD_north), second = towards(dx, CD_east, CD_west);
    if (std::abs(dy) > std::abs(dx)) std::swap(first, second);
    for (const int way : {first, second, current})
        if (way != NONE && way != back && CK5_Walk(mine, way)) return;

    const bool clockwise = US_RndT() > 128;
    for (int i = CD_north; i <= CD_west; ++i) {
        const int way = clockwise ? i : CD_west - i;
        if (way != back && CK5_Walk(mine, way)) return;
    }
    CK5_Walk(mine, back);
}

void GalZuvu5::CK5_MineMove(CK_object &mine) {
    if (_bursts(mine, {CK_INT("CK5_MineExplodeMinX", -1280), CK_INT("CK5_MineExplodeMaxX", 512),
                       CK_INT("CK5_MineExplodeMinY", -80), CK_INT("CK5_MineExplodeMaxY", 768)}))
        return;
    int distance = SD_GetSpriteSync() * CK_INT("CK5_MineMoveDist", 10);
    if (mine.velX <= distance) {
        ck_nextX = s16(mine.xDirection * mine.velX);
        ck_nextY = s16(mine.yDirection * mine.velX);
        distance -= mine.velX;
        const std::pair heading(mine.xDirection, mine.yDirection);
        CK5_SeekZuvu(mine);
        mine.velX = TILEGLOBAL;
        if (heading != std::pair(mine.xDirection, mine.yDirection)) {  // it stops, and first its eye turns
            mine.currentAction = CK_ACTION("CK5_ACT_Mine1");
            return;
        }
    }
    mine.velX = s16(mine.velX - distance);
    ck_nextX = s16(ck_nextX + distance * mine.xDirection);
    ck_nextY = s16(ck_nextY + distance * mine.yDirection);
}

// ---- Its eye

void GalZuvu5::CK5_MineMoveDotsToCenter(CK_object &mine) {
    if (!_bursts_looking(mine)) _move_eye(mine, CK_INT("CK5_MineDotXOffset", 256), CK_INT("CK5_MineDotYOffset", 208));
}

void GalZuvu5::CK5_MineMoveDotsToSides(CK_object &mine) {
    if (_bursts_looking(mine)) return;
    if (std::abs(mine.xDirection) > 1) Quit("CK5_MineMoveDotsToSides: bad X direction");
    if (std::abs(mine.yDirection) > 1) Quit("CK5_MineMoveDotsToSides: bad Y direction");
    const int x[] = {CK_INT("CK5_MineDotLeftXOffset", 128), CK_INT("CK5_MineDotXOffset", 256),
                     CK_INT("CK5_MineDotRightXOffset", 384)};
    const int y[] = {CK_INT("CK5_MineDotUpYOffset", 80), CK_INT("CK5_MineDotYOffset", 208),
                     CK_INT("CK5_MineDotDownYOffset", 336)};
    _move_eye(mine, x[mine.xDirection + 1], y[mine.yDirection + 1]);
}

// Whenever it arrives across or down, the mine goes on to its next action.
void GalZuvu5::_move_eye(CK_object &mine, int x, int y) {
    mine.visible = true;
    const int step = SD_GetSpriteSync() * CK_INT("CK5_MineDotsSpeed", 4);
    const auto slide = [&](int16_t &offset, int target) {
        if (offset == target) return;
        offset = int16_t(offset + std::clamp(target - offset, -step, step));
        if (offset == target && mine.currentAction) mine.currentAction = mine.currentAction->next;
    };
    slide(mine.user2, x);
    slide(mine.user3, y);
}

void GalZuvu5::CK5_MineTileCol(CK_object &mine) {
    draw_object(mine);
    mine.user4 = RF_AddSpriteDrawUsing16BitOffset(mine.user4, mine.posX + mine.user2, mine.posY + mine.user3,
                                                  CK_CHUNKNUM("SPR_VIZADURIMINEEYE"), false, 2);
}

// ---- Its end

bool GalZuvu5::_bursts(CK_object &mine, const Window &window) {
    const int dx = s16(mine.posX - ck_zuvuObj->posX), dy = s16(mine.posY - ck_zuvuObj->posY);
    if (dx <= window.minX || dx >= window.maxX || dy <= window.minY || dy >= window.maxY) return false;
    SD_PlaySound(CK_SOUNDNUM("SOUND_MINEEXPLODE"));
    mine.currentAction = CK_ACTION("CK5_ACT_MineExplode0");
    mine.user4 = RF_RemoveSpriteDrawUsing16BitOffset(mine.user4);
    return true;
}

bool GalZuvu5::_bursts_looking(CK_object &mine) {
    return _bursts(mine, {CK_INT("CK5_MineExplode2MinX", -768), CK_INT("CK5_MineExplode2MaxX", 512),
                          CK_INT("CK5_MineExplode2MinY", -768), CK_INT("CK5_MineExplode2MaxY", 768)});
}

// Six pieces, A to F; the episode's files may give each other values, like CK5_MineShrapABaseXVel.
void GalZuvu5::CK5_MineExplode(CK_object &mine) {
    static constexpr struct {
        int x, velX, divisor, velY;  // a random byte by the divisor adds to velX; 0: nothing does
    } PIECES[] = {{0, 0, -8, -48},     {256, 0, 8, -48}, {0, 40, 16, -24},
                  {256, -40, 16, -24}, {0, 24, 0, 16},   {256, 24, 0, 16}};
    SD_PlaySound(CK_SOUNDNUM("SOUND_MINEEXPLODE"));
    char letter = 'A';
    for (const auto &piece : PIECES) {
        const auto value = [&](std::string_view what, int or_else) {
            const std::string name = std::string("CK5_MineShrap") + letter + std::string(what);
            return CK_INT(Name(std::string_view(name)), or_else);
        };
        const int divisor = value("RndXVel", piece.divisor), more = divisor ? US_RndT() / divisor : 0;
        _throw_piece(mine.posX + value("SpawnXOffset", piece.x), mine.posY, value("BaseXVel", piece.velX) + more,
                     value("BaseYVel", piece.velY), CK_ACTION("CK5_ACT_MineShrap0"));
        ++letter;
    }
}

void GalZuvu5::CK5_MineCol(CK_object & /*mine*/, CK_object &other) {
    if (other.type == CT_Stunner) CK_ShotHit(other);
}

void GalZuvu5::CK5_MineShrapCol(CK_object & /*piece*/, CK_object &other) {
    if (other.type == CT_Stunner) CK_ShotHit(other);
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type == CT5_QED) _destroy_qed(other);
}

// ---- The QED has no sprite: tiles of the map show it, two each way. Its box reaches a pixel further, so that
// splinters which bounce off the tiles touch it

void GalZuvu5::CK5_QEDSpawn(int tileX, int tileY) {
    CK_object &qed = CK_GetNewObj(false);
    qed.type = CT5_QED;
    CK_objPhysData &box = qed.clipRects;
    box.tileX1 = u16(tileX), box.tileX2 = u16(tileX + 1);
    box.tileY1 = u16(tileY), box.tileY2 = u16(tileY + 1);
    box.unitX1 = u16(RF_TileToUnit(tileX) - PIXGLOBAL), box.unitX2 = u16(RF_TileToUnit(tileX + 2) + PIXGLOBAL);
    box.unitY1 = u16(RF_TileToUnit(tileY) - PIXGLOBAL), box.unitY2 = u16(RF_TileToUnit(tileY + 2) + PIXGLOBAL);
    CK_SetAction(qed, CK_ACTION("CK5_ACT_QED"));
}

// What is left of it lies in the level's corner, and goes to where the level has it.
void GalZuvu5::_destroy_qed(CK_object &qed) {
    const CK_objPhysData &box = qed.clipRects;
    for (const int y : {box.tileY1, box.tileY2})
        for (const int x : {box.tileX1, box.tileX2}) CK5_SpawnFuseExplosion(x, y);
    RF_ReplaceTileBlock(0, 0, 16, 11, 4, 2);
    RF_ReplaceTileBlock(4, 0, 16, 13, 4, 2);
    CK5_SpawnLevelEnd();
    CK_RemoveObj(qed);
}

void GalZuvu5::add_mine_routines() {
    using Module = GalZuvu5;
    add_routines({ROUTINE(CK5_MineMove), ROUTINE(CK5_MineMoveDotsToCenter), ROUTINE(CK5_MineMoveDotsToSides),
                  ROUTINE(CK5_MineExplode), ROUTINE(CK5_MineTileCol), ROUTINE(CK5_MineCol), ROUTINE(CK5_MineShrapCol)});
}

}  // namespace vedezu
