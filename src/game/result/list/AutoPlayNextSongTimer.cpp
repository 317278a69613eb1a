#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/result/list/ResultSongList.h"
#include "game/songlists/list/CellView.h"
#include "game/ui/LocalizationData.h"

namespace game {

// The countdown to the next song. It shows nothing before its first signal.
class AutoPlayNextSongTimer : public CellView, public Injected<AutoPlayNextSongTimer> {
public:
    bool _useLocalization = false, _useTimerPrefixText = false;
    std::string _timerPrefixText, _localizationCode;
    engine::Ref<engine::Label> _timerText;
    engine::Ref<engine::Image> _timerFillImage;
    bool _reverseFill = false;  // the ring fills with the time that has passed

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

}  // namespace game
