#include "platform/social/SocialKit.h"

#include "engine/base/PerRun.h"
#include "engine/host/Journal.h"

namespace platform {

static engine::PerRun<engine::Delegate<void(bool)>> hideGame;  // hides or shows the game; set once the kit has started

engine::Task<> SocialKit::Init(engine::Delegate<void(bool)> onHideGame) {
    co_await engine::NextFrame();
    *hideGame = std::move(onHideGame);
}

bool SocialKit::IsInitialized() { return static_cast<bool>(*hideGame); }
void SocialKit::LogAppEvent(const std::string& event) { engine::TheJournal().Note("social", event); }
void SocialKit::Cover(bool covers) {
    if (*hideGame) (*hideGame)(!covers);
}

}  // namespace platform
