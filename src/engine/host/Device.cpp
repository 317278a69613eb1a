#include "engine/host/Device.h"

#include <filesystem>

#include "engine/draw/Screen.h"
#include "engine/files/FilesUnder.h"

namespace engine {

Device& TheDevice() {
    static PerRun<Device> device;
    return *device;
}

void FitScreenToDevice() {
    const Device& phone = TheDevice();
    Screen& screen = TheScreen();
    Vec2 size(phone.width, phone.height);
    Rect safe{0, static_cast<float>(phone.coveredBottom), size.x,
              size.y - static_cast<float>(phone.coveredTop + phone.coveredBottom)};
    if (phone.orientation == Orientation::Landscape) {  // turned to the left: its top is on the left
        safe = {static_cast<float>(phone.coveredTop), 0, safe.height, safe.width};
        std::swap(size.x, size.y);
    }
    if (size == screen.Size() && phone.dpi == screen.dpi && safe == screen.safeArea) return;
    screen.width = static_cast<int>(size.x);
    screen.height = static_cast<int>(size.y);
    screen.dpi = phone.dpi;
    screen.safeArea = safe;
    screen.changed();
}

std::vector<std::string> Device::FontFiles() const {
    std::vector<std::string> files;
    for (const std::filesystem::path& file : FilesUnder("/usr/share/fonts")) {
        const auto kind = file.extension();
        if (kind == ".ttf" || kind == ".otf" || kind == ".ttc") files.push_back(file);
    }
    std::sort(files.begin(), files.end());
    return files;
}

}  // namespace engine
