/*
 * Logs each call and touches no files, so either step can be taken at any time.
 */
#include "game/config/app/NoOpAdSdk.h"

#include "engine/base/Log.h"

namespace game {

void NoOpAdSdk::Install() { engine::Log("[AdSdk.NoOp] InstallAdSdk => do nothing"); }
void NoOpAdSdk::Uninstall() { engine::Log("[AdSdk.NoOp] UninstallAdSdk => do nothing"); }

}  // namespace game
