#include "game/safemode/quillarc/menu/PopupResult.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/feedback/StarUI.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/menu/SongCard.h"
#include "game/safemode/quillarc/play/ResultData.h"

namespace game::quillarc {

void PopupResult::OnCreated() { _canvasGroup = Owner().GetOrAdd<engine::CanvasGroup>(); }
void PopupResult::OnEnabled() {
    constexpr double kSeconds = 0.5;
    engine::FadeTo(*_canvasGroup, 1, kSeconds).From(0);
}
void PopupResult::OnFirstFrame() {
    if (!_buttonHome) return;
    _buttonHome->clicked +=
        {*this, [] { GlobalService::ChangeScene(safemode::SafeModeSceneName::SafeMode_Quillarc_Home); }};
}

void PopupResult::ShowResult(const ResultData& resultData) {
    for (const engine::Ref<StarUI>& star : _stars) star->Off();
    AnimateResult(resultData);
    if (_currentSong) _currentSong->Setup(GlobalService::currentSongInfo());
}

void PopupResult::AnimateResult(const ResultData& resultData) {
    if (_textDiamond) _textDiamond->SetNumber(resultData.countDiamond);
    if (!_textScore) return;
    _textScore->text = "0/" + std::to_string(resultData.maxNotes);
    engine::CountTo(*_textScore, 0, resultData.score, _scoreAnimDuration)
        .SetEase(engine::Ease::OutQuad)
        .OnComplete({*this, [this, count = resultData.star] { ShowStars(count); }});
}

void PopupResult::ShowStars(int count) {
    const std::size_t won = std::min(_stars.size(), static_cast<std::size_t>(count));
    Start([this, won]() -> engine::Routine {
        for (std::size_t i = 0; i < won; ++i) {
            _stars[i]->On();
            _stars[i]->Bubble();
            co_await engine::Seconds(_starDelay);
        }
    });
}

}  // namespace game::quillarc
