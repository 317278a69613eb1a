/*
 * Answers shortcut and review requests from the device's facts and notes launcher changes and the
 * review dialog in the journal.
 */
#include "platform/launcher/Launcher.h"

#include "engine/host/Device.h"
#include "engine/host/Journal.h"

namespace platform {

// Taking the shortcut also empties the device's fact, so a second call gets an empty text.
std::string ShortcutLauncher::GetPendingShortcut() { return std::exchange(engine::TheDevice().shortcut, {}); }
void ShortcutLauncher::AddDynamicShortcut() {
    engine::TheJournal().Note("launcher", "get_free_songs daily_rewards comeback_gifts fake_uninstall");
}
void ShortcutLauncher::RemoveAllDynamicShortcut() { engine::TheJournal().Note("launcher", "no shortcuts"); }

engine::Task<int> ReviewManager::RequestReviewFlow() {
    co_await engine::NextFrame();
    co_return engine::TheDevice().review;
}

engine::Task<int> ReviewManager::LaunchReviewFlow() {
    engine::TheJournal().Note("store", "review dialog");
    co_await engine::NextFrame();
    // Read after the wait, so a code changed meanwhile is the one answered.
    co_return engine::TheDevice().review;
}

}  // namespace platform
