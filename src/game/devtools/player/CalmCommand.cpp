// For play scripts: "do calm" looks at each popup for a moment, presses the back key on it, and goes on once nothing
// has covered or locked the screen for a while, and all that a song has brought was told.
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/result/ResultNews.h"
#include "game/ui/views/ScreenCover.h"

namespace game {
namespace {

void Calm(std::span<const std::string>) {
    constexpr int kLook = 150, kCalm = 150;  // frames
    engine::ScriptWaitsUntil("no calm screen", 90, [covered = 0, calm = 0]() mutable {
        const bool isFree = IsFreeOfPopups();
        covered = isFree ? 0 : covered + 1;
        const bool isTold = !ResultNews::IsLeft() || IsCoveredBy({Cover::Overlay});  // which waits for a tap
        calm = isFree && isTold && !EventSystemController::Instance().IsLocked() ? calm + 1 : 0;
        if (covered == kLook) {
            covered = 0;
            engine::TheInput().ReportKey(engine::Key::Escape, true);
            engine::TheInput().ReportKey(engine::Key::Escape, false);
        }
        return calm >= kCalm;
    });
}
AT_LOAD(engine::AddScriptCommand("calm", &Calm));

}  // namespace
}  // namespace game
