// The card's registers, through its ports.
#include "games/dreams/core/drm_decl.h"

namespace dreams {

// Sets display registers by writing an index to a port and the value to the port behind it. The
// attribute controller differs: it takes both through one port, so panning has its own sequence.
static void write(DosMachine &vm, int port, int index, int value) { vm.out8(port, index), vm.out8(port + 1, value); }

void DrmDecl::BE_ST_SetScreenStartAddress(int crtc) {
    write(*vm, EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTHIGH, crtc >> 8 & 255);
    write(*vm, EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTLOW, crtc & 255);
}

void DrmDecl::BE_ST_EGASetLineWidth(int widthInBytes) {
    // The register counts in words: 64 bytes a line give 32.
    write(*vm, EgaCard::CRTC_INDEX, EgaCard::CRTC_OFFSET, (widthInBytes & 255) >> 1);
}

void DrmDecl::BE_ST_EGASetPelPanning(int panning) {
    constexpr int PALETTE_STAYS_ON = 0x20;
    // Reading the status resets the controller's flip-flop between number and value; without it
    // the two writes below could be taken the wrong way round.
    vm->in8(EgaCard::STATUS_1);  // the next byte is a register's number
    vm->out8(EgaCard::ATR_INDEX, EgaCard::ATR_PELPAN | PALETTE_STAYS_ON);
    vm->out8(EgaCard::ATR_INDEX, panning & 255);
}

void DrmDecl::BE_ST_SetScreenMode(int mode) {
    vm->card.bios_set_video_mode(mode);
    if (mode == EgaCard::MODE_EGA) vm->mark("mode_0d");
}

}  // namespace dreams
