#include "game/tutorial/TutorialAdapter.h"

#include "game/kit/signals/SignalBus.h"
#include "game/session/tutorials/MusicalizationTut.h"

namespace game {

TutorialAdapter::TutorialAdapter(SignalBus& signalBus) {
    signalBus.SubscribeAsync<ShowTutorialRequestSignal>(&TutorialAdapter::OnTutorialRequestedAsync);
}

engine::Task<> TutorialAdapter::OnTutorialRequestedAsync(ShowTutorialRequestSignal signal, engine::CancelToken) {
    if (!signal.MusicTut || signal.MusicTutList.empty()) co_return;
    const engine::TaskSource<> closed;
    signal.MusicTut->ShowTuts(std::move(signal.MusicTutList), [closed] { closed.Complete(); });
    co_await closed.Task();
}

}  // namespace game
