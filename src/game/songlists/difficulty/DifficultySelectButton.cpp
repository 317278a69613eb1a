#include "game/songlists/difficulty/DifficultySelectButton.h"

#include "engine/base/text/Text.h"
#include "engine/base/types/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTypes.h"
#include "game/songs/play/PlayRoad.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr int kEndlessLook = 6;

}  // namespace

Button& DifficultySelectButton::GetButton() { return _button ? *_button : *Owner().Get<Button>(); }

void DifficultySelectButton::Setup(SongPtr song, int index, Delegate<void(const SongPtr&)> onClickAction,
                                   bool isEndless, bool useWideVersion) {
    song_ = std::move(song);
    index_ = index;
    playSongAction_ = std::move(onClickAction);
    isEndless_ = isEndless;
    GetButton().clicked.Clear();
    GetButton().clicked += {this, &DifficultySelectButton::TryPlaySong};
    if (!song_) return;

    const int difficulty = static_cast<int>(song_->songDifficulty);
    if (!isEndless) Owner().name = TypeOf<SongDifficulty>().Name(difficulty);
    if (_difficultyText)
        _difficultyText->text =
            isEndless ? LocalizationData::Get("songs.endless") : DifficultyTag::NameOf(Owner().name);
    if (_difficultyVariants) _difficultyVariants->SetStateWithoutTransition(isEndless ? kEndlessLook : difficulty);
    const bool needsVideo = _videoMark && !isEndless && PlayRoad::NeedsVideo(*song_);
    if (_videoMark) _videoMark->SetActive(needsVideo);
    if (_starGroupUI) {
        const auto record = PlayerDataService::Instance().GetSongData(song_.get());
        const int stars = record ? record->star : 0, crowns = record ? record->crown : 0;
        _starGroupUI->Owner().SetActive(!needsVideo);
        if (isEndless) _starGroupUI->SetupCrownIcons(crowns, song_->difficulty);
        else _starGroupUI->SetupStarIcons(stars, crowns, song_->difficulty);
    }
    RectBox::Need(Owner()).SetWidth(useWideVersion ? _widthBig : _widthSmall);
}

void DifficultySelectButton::TryPlaySong() {
    const SongPtr song = song_;
    if (playSongAction_) playSongAction_(song);
    const std::string name = TypeOf<SongDifficulty>().Name(static_cast<int>(song->songDifficulty));
    AnalyticsHelper::LogAnalyticDic("multi_diff_popup_click",
                                    {{"song_id", song->GetCorrectSongId()},
                                     {"song_name", song->songName},
                                     {"detailed_song_location", GlobalService::Instance().GetDetailSongLoc(index_, "")},
                                     {"option", isEndless_ ? "endless" : ToLower(name) + "_multi_diff"}});
}

}  // namespace game
