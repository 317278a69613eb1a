// The rows that stand above the suggestions in the tutorial's result.
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/result/list/ResultSongList.h"
#include "game/songlists/list/CellView.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

// The countdown to the next song. It shows nothing before its first signal.
class AutoPlayNextSongTimer : public CellView, public Injected<AutoPlayNextSongTimer> {
public:
    bool _useLocalization = false, _useTimerPrefixText = false;
    std::string _timerPrefixText, _localizationCode;
    engine::Ref<engine::Label> _timerText;
    engine::Ref<engine::Image> _timerFillImage;
    bool _reverseFill = false;  // it shows what is spent

    void Construct(SignalBus* signalBus) {
        subscription_.Dispose();
        if (!signalBus) return;
        subscription_ = signalBus->Subscribe<AutoPlayNextSongTimerSignal>(
            {this, &AutoPlayNextSongTimer::OnAutoPlayNextSongTimerSignal});
    }
    DESCRIBED(AutoPlayNextSongTimer, _useLocalization, _useTimerPrefixText, _timerPrefixText, _localizationCode,
              _timerText, _timerFillImage, _reverseFill)

protected:
    void OnDestroyed() override { subscription_.Dispose(); }

private:
    void OnAutoPlayNextSongTimerSignal(const AutoPlayNextSongTimerSignal& timer) const {
        if (_timerText) {
            std::string text = _useLocalization ? LocalizationData::Get(_localizationCode, _timerPrefixText) + " " : "";
            if (_useTimerPrefixText) text += _timerPrefixText;
            _timerText->Owner().SetActive(true);
            _timerText->SetText(text + std::to_string(static_cast<int>(std::ceil(timer.RemainingTime))));
        }
        if (!_timerFillImage) return;
        const float left = timer.TotalTime > 0 ? timer.RemainingTime / timer.TotalTime : 0;
        _timerFillImage->Owner().SetActive(true);
        _timerFillImage->fillAmount = _reverseFill ? 1 - left : left;
    }
    Subscription subscription_;
};

// Says whether the first song is a gift, or is to be bought with the coins just earned.
class TutorialRewardTextHandler : public CellView {
public:
    static constexpr int FREE_FRIST_VISUAL_STATE_INDEX = 0, FORCED_FIRST_PURCHASE_VISUAL_STATE_INDEX = 1;
    engine::Ref<VisualState> _visualState;
    DESCRIBED(TutorialRewardTextHandler, _visualState)

protected:
    void OnFirstFrame() override {
        const auto [isOn, coins] = Singleton::FeatureConfig().CurrencyConfig.FetchConfigs();
        const bool isBought = isOn && coins.CoinConfig.OnboardingType == CoinOnboardingType::ForceFirstPurchase;
        _visualState->SetState(isBought ? FORCED_FIRST_PURCHASE_VISUAL_STATE_INDEX : FREE_FRIST_VISUAL_STATE_INDEX);
    }
};

}  // namespace game
