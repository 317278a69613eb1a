#include "platform/storage/Storage.h"

#include <cstdlib>
#include <filesystem>

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Journal.h"

namespace platform {
namespace {

constexpr const char* kAnswer = "storage.permission.answer";

std::string PermissionAtFirst() { return engine::TheSettings().Text("storage.permission", "Granted"); }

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
    const std::string atFirst = PermissionAtFirst();
    const bool isOpen = atFirst == "ShouldAsk" || atFirst == "WillDeny";
    return engine::ThePreferences().Int(kAnswer, atFirst == "Granted" ? Granted : isOpen ? ShouldAsk : Denied);
}

void Storage::RequestPermission(int, const engine::Delegate<void(int)>& answered) {
    if (CheckPermission() == ShouldAsk) {
        const int refused = engine::ThePreferences().Has(kAnswer) ? Denied : ShouldAsk;
        engine::ThePreferences().SetInt(kAnswer, PermissionAtFirst() == "WillDeny" ? refused : Granted);
        engine::ThePreferences().Save();
    }
    answered(CheckPermission());
}

void Storage::OpenPermissionSettings() { engine::TheJournal().Note("storage", "permission settings"); }

}  // namespace platform
