#include "game/session/endless/UIEndlessModeWithMultiDiff.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

engine::Task<> UIEndlessModeWithMultiDiff::Show() {
    OfferDifficulties();
    AnalyticsHelper::LogMultiDiffPopupImpression(*GlobalService::Instance().CurrentSongPlay(), "endless.0");
    return UIEndlessMode::Show();
}

void UIEndlessModeWithMultiDiff::OfferDifficulties() {
    constexpr int kAll = 99;
    for (engine::Entity* old : difficultyRow->Children()) engine::Destroy(*old);
    for (const SongPtr& song : GlobalService::Instance().CurrentSongPlay()->GetHarderDifficulties(kAll)) {
        auto& button = *engine::Copy(difficultyButton->Owner(), difficultyRow.Get()).Get<engine::Button>();
        if (auto* label = button.Owner().GetBelow<engine::Label>()) label->SetText(song->difficulty);
        button.clicked += {*this, [this, song] { onDifficultySelected(song); }};
    }
}

void UIEndlessModeWithMultiDiff::UpdateTimerUI(float currentValue) {
    UIEndlessMode::UpdateTimerUI(currentValue);
    if (fillImage) fillImage->SetFillAmount(std::clamp(currentValue / maxTime_, 0.0f, 1.0f));
}

}  // namespace game
