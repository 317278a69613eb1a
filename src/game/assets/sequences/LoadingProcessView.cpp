/*
 * Shows one indicator while sequences run, by counting starts and ends. With two running, the
 * first end leaves 1 and the indicator stays; the second leaves 0 and hides it.
 */
#include "game/assets/sequences/LoadingProcessView.h"

#include "game/kit/signals/SignalBus.h"

namespace game {

void LoadingProcessView::Construct(SignalBus& bus) {
    subscriptions_.Add(bus.Subscribe<LoadingProcessSequenceStartSignal>({this, &LoadingProcessView::OnSequenceStart}));
}

void LoadingProcessView::OnSequenceStart(const LoadingProcessSequenceStartSignal& signal) {
    signal.Sequence->OnComplete += {this, &LoadingProcessView::OnSequenceEnd};
    signal.Sequence->OnFailed += {*this, [this](const std::string&) { OnSequenceEnd(); }};
    ++running_;
    _loadingIndicator->SetActive(true);
}

void LoadingProcessView::OnSequenceEnd() { _loadingIndicator->SetActive(--running_ > 0); }

}  // namespace game
