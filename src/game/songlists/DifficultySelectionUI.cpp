#include "game/songlists/DifficultySelectionUI.h"

#include "engine/base/text/Text.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

void DifficultySelectionUI::Setup(const SongPtr& currentDifficulty, const std::vector<SongPtr>& difficulties,
                                  bool showEndlessModeButton, Action onButtonPressed,
                                  engine::Delegate<void(const SongPtr&)> onDifficultySelected,
                                  Action onEndlessModeSelected) {
    onButtonPressed_ = std::move(onButtonPressed);
    isProcessing_ = false;
    EndlessModeButton->Owner().SetActive(showEndlessModeButton);
    int place = 0;
    Offer(*EndlessModeButton, currentDifficulty, place, "endless", std::move(onEndlessModeSelected));
    for (engine::Entity* old : Owner().Children()) engine::Destroy(*old);
    for (const SongPtr& song : difficulties) {
        const std::string difficulty = engine::ToLower(song->difficulty);
        engine::Entity& choice = engine::Copy(difficultyButton->Owner(), &Owner());
        choice.name = song->difficulty;
        engine::Label& text = *choice.GetBelow<engine::Label>();
        text.SetText(song->difficulty);
        text.SetColor(engine::TheStyle().FindColor(difficulty).value_or(text.color));
        Offer(*choice.Get<engine::Button>(), song, ++place, difficulty + "_multi_diff",
              [onDifficultySelected, song] { onDifficultySelected(song); });
    }
}

void DifficultySelectionUI::Offer(engine::Button& button, SongPtr song, int place, std::string option, Action choice) {
    const auto press = [=, this, &button] {
        if (std::exchange(isProcessing_, true)) return;
        onButtonPressed_();
        engine::PunchScale(button.Owner(), engine::Vec3(0.08f), 0.15, 1).OnComplete({*this, choice});
        const std::string location = GlobalService::Instance().GetDetailSongLoc(place, "");
        AnalyticsHelper::LogAnalyticDic("multi_diff_popup_click", {{"song_id", song->GetCorrectSongId()},
                                                                   {"song_name", song->songName},
                                                                   {"detailed_song_location", location},
                                                                   {"option", option}});
    };
    button.clicked.Clear();
    button.clicked += {*this, press};
}

}  // namespace game
