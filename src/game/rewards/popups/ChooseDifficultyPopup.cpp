#include "game/rewards/popups/ChooseDifficultyPopup.h"

#include "engine/scene/Template.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/SongRow.h"

namespace game {

void ChooseDifficultyPopup::OnSet(const engine::Any& data) {
    const auto* given = data.Find<ChooseDifficultyPopupData>();
    if (!given) return LogV2::LogError("ChooseDifficultyPopup.OnSet: data is not a ChooseDifficultyPopupData");
    asked_ = *given;
    heading->Show(asked_.CurrentSong);
    endlessButton->SetActive(asked_.ShowEndlessModeButton);
    for (SongRow* old : choices->GetAllBelow<SongRow>(engine::Inactive::Include)) engine::Destroy(old->Owner());
    for (const SongPtr& song : asked_.Difficulties) {
        engine::Entity& choice = engine::Copy(*choiceTemplate, choices.Get());
        choice.name = song->difficulty;
        choice.Get<SongRow>()->onChosen = {this, &ChooseDifficultyPopup::Choose};
        choice.Get<SongRow>()->Show(song);
    }
    if (asked_.OnShowCallback) asked_.OnShowCallback();
}

}  // namespace game
