/*
 * Gives tests a hidden screen and reads back what was drawn on it, as a file and by single pixels.
 */
#include "tests/support/pictures.h"

#include <filesystem>
#include <fstream>

#include "engine/draw/screen.h"

bool openTestScreen(int width, int height) {
    // An open screen that already fits is kept and just cleared.
    if (Screen::kind() != Screen::Kind::Hidden || Screen::width() != width || Screen::height() != height)
        Screen::open(Screen::Kind::Hidden, width, height);
    Screen::canvas().clear(kBlack);
    return Screen::kind() == Screen::Kind::Hidden;
}

Pixels takePicture(const std::string& name) {
    const Pixels picture = Screen::picture();
    const std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / (name + ".png"), std::ios::binary) << picture.png();
    return picture;
}

Color colorAt(const Pixels& picture, int x, int y) {
    // Rows are stored from the top: at a height of 540, y = 0 reads row 539.
    const uint8_t* p = picture.at(x, picture.height - 1 - y);
    return Color::bytes(p[0], p[1], p[2], p[3]);
}
