#include "game/rewards/offers/MissionPopup.h"

#include <fmt/format.h>

#include "engine/motion/TweenValue.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/offers/PlayOfferPopup.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/Dialog.h"

namespace game {

// Shows how many songs of a mission are played; its bar moves from where it stood the last time.
class MissionPopup : public PlayOfferPopup {
public:
    engine::Ref<engine::Label> _taglineText, _progressText;
    engine::Ref<engine::ProgressBar> _progressBar;
    engine::Ref<engine::CanvasGroup> buttons;

    void OnSet(const engine::Any& given) override {
        model_ = given.Or(MissionPopupModel());
        onPlay_ = model_.onPlay;
        buttons->interactable = !model_.showRewardPopup;
        _taglineText->SetText(LocalizationData::Fill("shortcut.mission", {{"{0}", model_.targetValue}}));
        ShowCount(static_cast<float>(model_.oldValue));
    }
    void OnAfterShow() override {
        Dialog::OnAfterShow();
        Start(Advance());
    }
    DESCRIBED(MissionPopup, _taglineText, _progressText, _progressBar, buttons)

private:
    void ShowCount(float count) const {
        _progressBar->Set(count / static_cast<float>(std::max(model_.targetValue, 1)));
        _progressText->SetText(fmt::format("{} / {}", static_cast<int>(count), model_.targetValue));
    }
    engine::Routine Advance() {
        co_await engine::Seconds(0.3);
        engine::TweenOf<float>(
            *this, [this] { return static_cast<float>(model_.oldValue); },
            [this](const float& count) { ShowCount(count); },
            static_cast<float>(std::min(model_.newValue, model_.targetValue)), 0.7)
            .SetEase(engine::Ease::InOutSine);
        co_await engine::Seconds(1.7);
        if (model_.showRewardPopup) OnClose();
    }

    MissionPopupModel model_;
};

}  // namespace game
