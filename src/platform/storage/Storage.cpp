#include "platform/storage/Storage.h"

#include <cstdlib>
#include <filesystem>

#include "engine/files/Settings.h"
#include "engine/host/Journal.h"

namespace platform {
namespace {

std::string FromEnvironment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

}  // namespace

std::string Storage::Documents() { return FromEnvironment("HOME") + "/Documents"; }

std::string Storage::GetExternalDrives() {
    if (engine::TheSettings().Has("storage.drives")) return engine::TheSettings().Text("storage.drives");
    std::string drives = FromEnvironment("HOME");
    for (const char* mounts : {"/media/", "/run/media/"}) {
        std::error_code missing;
        for (const auto& drive : std::filesystem::directory_iterator(mounts + FromEnvironment("USER"), missing))
            drives += ":" + drive.path().string();
    }
    return drives;
}

int Storage::CheckPermission() {
    const std::string permission = engine::TheSettings().Text("storage.permission", "Granted");
    return permission == "Granted" ? Granted : permission == "ShouldAsk" ? ShouldAsk : Denied;
}

void Storage::RequestPermission(int, const engine::Delegate<void(int)>& answered) {
    answered(CheckPermission() == Denied ? Denied : Granted);
}

void Storage::OpenPermissionSettings() { engine::TheJournal().Note("storage", "permission settings"); }

}  // namespace platform
