#pragma once

namespace game {

class LoadWebImage;
class MoveTextBox;
class ResultCardScoreTextView;

// What every result card has.
class SongResultCardView : public engine::Component {
public:
    engine::Ref<ResultCardScoreTextView> _scoreTextView;
    engine::Ref<LoadWebImage> _songCoverImageView;
    engine::Ref<MoveTextBox> _songTitleText, _artistNameText;
    engine::Event<> OnAnimationCompleteEvent;

    virtual void PlayAnimation() {}
    virtual void OnAnimationComplete() { OnAnimationCompleteEvent(); }
    DESCRIBED(SongResultCardView, _scoreTextView, _songCoverImageView, _songTitleText, _artistNameText)
};

}  // namespace game
