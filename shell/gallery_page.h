// Every control of the toolkit in the shell's own look: whoever changes one looks here.
#pragma once

#include "platform/ui/controls.h"

class GalleryPage : public Control {
public:
    // Without the sky and the sign nothing on the page moves by itself.
    explicit GalleryPage(bool sky = true);

private:
    void follow_size();
    void build();
    void ask();
    void say(const std::string &what);
    Column &section(Control &parent, const std::string &title);
    void buttons(Control &parent);
    void switches(Control &parent);
    void texts(Control &parent);
    void list(Control &parent);
    void pictures(Control &parent);
    void colors(Control &parent);
    void reading(Control &parent);
    float px(float units) const { return units * float(scale); }

    const bool sky;
    int scale = 0;
    Label *status = nullptr;
};
