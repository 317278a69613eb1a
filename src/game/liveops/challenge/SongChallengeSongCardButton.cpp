#include "game/liveops/challenge/SongChallengeSongCardButton.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"

namespace game {

void SongChallengeSongCardButton::SetupSongcardVisual(SongCardUGUI& card, Container& scope) {
    const SongChallengeController* challenge = SongChallengeController::In(&scope);
    const SongPtr song = card.ConfigSongModel();
    if (!challenge || !song) return;
    if (card.SongCardButtonKeys().empty()) {
        for (engine::Entity* usual : card._buttonContainer->Children()) usual->SetActive(false);
        if (card._replayButton) card._replayButton->SetActive(false);
        card._buttonPlayAdapter = {};
        card._replayButton = {};
        auto& button = *scope.Instantiate(*scope.Resolve<SongChallengeAssetConfig>().SongCardButtonPrefab)
                            .Get<SongChallengeSongCardButton>();
        button.OnUnlockedButtonClick = {&card, &SongCardUGUI::OnBtnUnlockAds};
        button.OnLockedButtonClick = {&button, &SongChallengeSongCardButton::ShowStarsLacking};
        card.AddSongCardButon(SongCardButtonType::SongChallenge, button);
    }
    const auto entry = std::make_shared<SongChallengeSong>(challenge->SessionSong(song->IdToString()));
    card.GamePlayMode = GAME_PLAY_MODE::SONG_CHALLENGE;
    card.SetSongModel(entry);
    card.UpdatePlayedInfoUI(true, entry.get());
    card.SetSongCardButton(SongCardButtonType::SongChallenge, static_cast<int>(challenge->GetSongButtonState(*song)),
                           entry->StarRequirement);
}

void SongChallengeSongCardButton::SetUpStateData(int, const engine::Any& stateData) {
    starLockCount_ = stateData.Or(0);
    _starLockAmount->text = engine::Format("<sprite name=star> {0}", starLockCount_);
}

void SongChallengeSongCardButton::ShowStarsLacking() const {
    const int lacking = std::max(0, starLockCount_ - SongChallengeController::In(scope_)->GetPlayerCurrentStar());
    const std::string message = engine::Format(LocalizationData::Get("challenge.collect_more"), lacking);
    scope_->Resolve<SignalBus>().Fire(ToastSignal{{}, message, 1.5f, ToastPosition::Bottom});
}

}  // namespace game
