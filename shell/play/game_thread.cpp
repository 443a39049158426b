#include "shell/play/game_thread.h"

#include <algorithm>
#include <exception>

#include "base/clock.h"
#include "base/log.h"

static constexpr int64_t SHORTEST_SLEEP = 2000, FAST_AHEAD = 10000;  // microseconds

static constexpr int64_t SHORTEST_PRESS = 3 * DosMachine::VBL_PERIOD;

GameThread::GameThread(DosMachine &vm, GameEngine &engine, double speed) : speed(speed), vm(vm), engine(engine) {
    pressed_at.fill(-SHORTEST_PRESS);
}

void GameThread::start() {
    vm.pace = [this] { pace(); };
    vm.on_display = [this] { on_display(); };
    vm.record_sounds = true;
    start_usec = clock_usec();
    thread = std::thread([this] { run(); });
}

void GameThread::run() {
    try {
        engine.run();
    } catch (const std::exception &fault) {  // an engine's own quits never come here
        engine.quit_message = fault.what();
        log_error(std::string("The game failed: ") + fault.what());
    }
    is_done = true;
}

void GameThread::end() {
    stop();
    if (thread.joinable()) thread.join();
    vm.pace = vm.on_display = vm.int8 = vm.int9 = vm.on_limit = nullptr;
}

void GameThread::send_key(int scancode, bool down, KeySource from, std::optional<char> letter) {
    const std::lock_guard lock(mutex);
    keys.push_back({scancode, down, from, letter});
    keys_waiting = true;
}

bool GameThread::visit(const std::function<void(GameEngine &)> &what) {
    visitor = &what;
    wake();
    while (visitor && !is_done) sleep_usec(1000);
    return !visitor.exchange(nullptr);
}

FramePtr GameThread::new_frame() {
    const std::lock_guard lock(mutex);
    return std::move(newest);
}

double GameThread::even_t() const { return std::min<double>(seconds, double(clock_usec() - start_usec) / 1e6 * speed); }

std::vector<SoundEvent> GameThread::take_sounds() {
    const std::lock_guard lock(mutex);
    return std::exchange(sounds, {});
}

// ---- On the game thread, called by the machine before each of its steps

void GameThread::pace() {
    engine.empty_mailbox();
    receive_visitor();
    const bool pause = pausing;  // read before the keys: those sent before a pause still arrive
    hand_in_keys();
    hand_over_sounds();
    seconds = vm.seconds();
    retraces = vm.vbl_count;
    if (stopping)
        engine.stop();
    else if (pause && keys_due.empty() && vm.now >= keys_until)
        stand_still();
    else
        keep_time();
}

void GameThread::receive_visitor() {
    const auto *const what = visitor.load();
    if (!what) return;
    (*what)(engine);
    visitor = nullptr;
}

// The games look at their keys once a frame: a tap that is over sooner is held that long, or it would be lost.
void GameThread::hand_in_keys() {
    if (keys_waiting) {
        const std::lock_guard lock(mutex);
        keys_due.insert(keys_due.end(), keys.begin(), keys.end());
        keys.clear();
        keys_waiting = false;
    }
    for (; !keys_due.empty(); keys_due.pop_front()) {
        const auto [scancode, down, from, letter] = keys_due.front();
        int64_t &pressed = pressed_at[size_t(scancode & 127)];
        if (!down && vm.now < pressed + SHORTEST_PRESS) return;
        // A typed letter waits until the game has read the one before.
        if (down && engine.shell_reads_text && (vm.now < keys_until || engine.shell_key_unread())) return;
        if (down) {
            pressed = vm.now;
            engine.shell_last_press = {scancode, from, letter};
            vm.key_down_now(scancode);
        } else {
            vm.key_up_now(scancode);
        }
        keys_until = vm.now + 2;
    }
}

void GameThread::hand_over_sounds() {
    if (vm.sounds.empty()) return;
    const std::lock_guard lock(mutex);
    sounds.insert(sounds.end(), vm.sounds.begin(), vm.sounds.end());
    vm.sounds.clear();
}

int64_t GameThread::real_usec() const { return int64_t(vm.seconds() * 1e6 / speed); }

void GameThread::stand_still() {
    while (pausing && !stopping) {
        receive_visitor();
        std::unique_lock lock(mutex);
        woken.wait(lock, [this] { return !pausing || stopping || visitor; });
    }
    start_usec = clock_usec() - real_usec();
}

void GameThread::wake() {
    { const std::lock_guard lock(mutex); }  // not between its look and its sleep
    woken.notify_one();
}

void GameThread::keep_time() {
    const int64_t wait = start_usec + real_usec() - clock_usec();
    const int64_t limit = int64_t(double(CATCH_UP_USEC) / speed);
    // A fast game is soon too late: it stays a little ahead, so that a late waking costs nothing.
    const int64_t ahead = speed > 1 ? FAST_AHEAD : 0;
    if (wait > ahead + SHORTEST_SLEEP) {
        sleep_usec(wait - ahead);
    } else if (wait < -limit) {
        start_usec += -wait - limit;
        ++stalls;
    }
}

void GameThread::on_display() {
    const bool is_text = vm.card.video_mode != EgaCard::MODE_EGA;
    const ByteView text = is_text ? engine.text_screen() : ByteView();
    if (is_text && text.empty()) return;  // the last picture stays
    FrameNotes notes = engine.frame_notes();
    const bool reveal = engine.shell_cheat_get("reveal_secrets");
    const std::lock_guard lock(mutex);
    // A frame that nobody has taken is nobody else's either. While its list stays, so does its time: it came with that.
    const bool same_list = newest && notes.list && newest->notes.list == notes.list;
    if (!newest) newest = std::make_shared<GameFrame>();
    newest->indices = vm.card.frame_pixels;
    newest->palette = vm.card.frame_palette;
    newest->text.assign(text.begin(), text.end());
    newest->notes = std::move(notes);
    if (!same_list) newest->machine_t = vm.seconds();
    newest->reveal = reveal;
    ++frames;
}
