#include "game/result/ResultNews.h"

#include "engine/base/PerRun.h"
#include "engine/time/UntilSteady.h"
#include "game/app/SceneManager.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/result/AfterPlay.h"

namespace game {
namespace {

engine::PerRun<std::vector<engine::Ref<const engine::Object>>> tellers;

}  // namespace

void ResultNews::Add(const engine::Object& teller) {
    Remove(teller);
    std::erase(*tellers, nullptr);
    tellers->emplace_back(teller);
}

void ResultNews::Remove(const engine::Object& teller) { std::erase(*tellers, &teller); }

// Home's card is entered when it settles the play. Until then home is only being built.
bool ResultNews::IsLeft(const engine::Object* besides) {
    return std::ranges::any_of(*tellers, [&](const auto& teller) { return teller && teller != besides; }) ||
           (SceneManager::CurrentScene() == Scenes::MergeSceneUI_3 && HasResultForHome());
}

engine::Routine ResultNews::UntilTold() {
    constexpr double kCalm = 0.5;  // seconds, in which a new level would have come
    if (!IsLeft()) co_return;
    co_await engine::UntilSteady(kCalm, [scene = SceneManager::CurrentScene()] {
        return SceneManager::CurrentScene() != scene || QuietScreen::IsQuiet();
    });
}

}  // namespace game
