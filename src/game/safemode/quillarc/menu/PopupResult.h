#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
}  // namespace engine

namespace game::quillarc {

class SongCard;
class StarUI;
struct ResultData;

// The end of a play: the score counts up, then the stars come one after the other.
class PopupResult final : public engine::Component {
public:
    engine::Ref<engine::Label> _textScore, _textDiamond;
    std::vector<engine::Ref<StarUI>> _stars;
    float _scoreAnimDuration = 1, _starDelay = 0.3f;  // seconds
    engine::Ref<engine::Button> _buttonHome;
    engine::Ref<SongCard> _currentSong;

    void ShowResult(const ResultData& resultData);
    void AnimateResult(const ResultData& resultData);
    DESCRIBED(PopupResult, _textScore, _textDiamond, _stars, _scoreAnimDuration, _starDelay, _buttonHome, _currentSong)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void ShowStars(int count);
    engine::Ref<engine::CanvasGroup> _canvasGroup;
};

}  // namespace game::quillarc
