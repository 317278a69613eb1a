#include "engine/host/Device.h"

#include <filesystem>

namespace engine {

Device& TheDevice() {
    static PerRun<Device> device;
    return *device;
}

std::vector<std::string> Device::FontFiles() const {
    std::vector<std::string> files;
    std::error_code none;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("/usr/share/fonts", none)) {
        const auto kind = entry.path().extension();
        if (kind == ".ttf" || kind == ".otf" || kind == ".ttc") files.push_back(entry.path());
    }
    std::sort(files.begin(), files.end());
    return files;
}

}  // namespace engine
