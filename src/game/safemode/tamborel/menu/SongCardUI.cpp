#include "game/safemode/tamborel/menu/SongCardUI.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/tamborel/play/GameplayController.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/widgets/Toast.h"

namespace game::tamborel {

void SongCardUI::OnCreated() { _cardButton->clicked += {this, &SongCardUI::Play}; }

int SongCardUI::StateOf(double ratio) { return ratio >= 1.0 ? 3 : ratio >= 0.90 ? 2 : ratio >= 0.70 ? 1 : 0; }

void SongCardUI::SetData(const SongDataConfig& songData) {
    _model = songData;
    _cover->sprite = songData.Cover;
    _title->text = TitleNamed(songData.Name);
    _artist->text = ArtistNamed(songData.ArtistName);
    const float best = GameplayController::GetSongScorePercent(songData);
    const double ratio = std::nearbyint(static_cast<double>(best) * 100) / 100;
    _scorePercent->text = ratio > 0 ? engine::FormatNumber(best, "P1") : "--";  // as the play counted it
    _scorePercent->color = engine::TheStyle().GetColor(ratio > 0 ? "gold" : "soft");
    _state->SetState(StateOf(ratio));
    _cardButton->SetInteractable(true);
}
void SongCardUI::Refresh() {
    if (_model) SetData(SongDataConfig(*_model));
}

void SongCardUI::Play() {
    GameplayController* play = GameplayController::Instance();
    if (!_model || !play) return;
    if (play->LoadLevel(*_model)) _cardButton->SetInteractable(false);
    else if (!play->IsPlaying()) ShowToast(LocalizationData::Get("arcade.song_failed"));
}

}  // namespace game::tamborel
