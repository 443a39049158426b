// Reads the system's input (SDL) as this program's events: stable key numbers, numbered pads and fingers.
#pragma once

#include <SDL.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/events.h"
#include "platform/heard_pad.h"

class Input {
public:
    ~Input();

    void read(const SDL_Event &event, std::vector<Event> &out);

    // Sizes that turn the system's coordinates into window pixels.
    float pixels_a_point = 1;
    int w = 0, h = 0;

    float axis(int pad, int axis) const;
    std::vector<int> pads() const;
    std::string pad_name(int pad) const;

private:
    struct Pad {
        SDL_GameController *controller = nullptr;  // none: its place is free
        SDL_JoystickID id = -1;
    };

    void read_key(const SDL_KeyboardEvent &key, std::vector<Event> &out);
    void read_finger(const SDL_TouchFingerEvent &finger, std::vector<Event> &out);
    void note_unknown_pad(int device);
    void connect_pad(int device, std::vector<Event> &out);
    void disconnect_pad(SDL_JoystickID id, std::vector<Event> &out);
    int pad_number(SDL_JoystickID id) const;
    void focus(bool on, std::vector<Event> &out);
    Event mouse(Event::Type type, int x, int y) const;

    std::map<int, int> held;  // scancode to the key number its press was told as
    std::vector<SDL_FingerID> fingers;
    std::vector<bool> finger_down;
    std::vector<Pad> all_pads;
    HeardPad heard;
    std::set<std::string> unknown_pads;  // GUIDs that the log has named
    std::string dropped;                 // files, until the last one has come
    bool focused = true;
};

int key_number(const SDL_Keysym &key);
