/*
 * Turns each request to explain a song into a task that ends when the explaining is closed: the
 * handler picks who explains, hands over a callback, and waits on the source that this callback
 * completes.
 */
#include "game/tutorial/mechanics/TutorialAdapter.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/tutorials/MusicalizationTut.h"
#include "game/tutorial/mechanics/AdvanceTutorial.h"

namespace game {

TutorialAdapter::TutorialAdapter(SignalBus& signalBus, AdvanceTutorialService* service) {
    SignalBus* const toService = service ? &signalBus : nullptr;
    signalBus.SubscribeAsync<ShowTutorialRequestSignal>(
        [toService](ShowTutorialRequestSignal signal, engine::CancelToken token) {
            const engine::TaskSource<> closed;
            const auto close = [closed] { closed.Complete(); };
            if (toService && Singleton::FeatureConfig().AdvanceTutorial.IsEnabled()) {
                toService->Fire(ShowAdvanceTutorialSignal{signal.MusicTutList, signal.NotesData, close});
            } else if (signal.MusicTut && !signal.MusicTutList.empty()) {
                signal.MusicTut->ShowTuts(std::move(signal.MusicTutList), close);
            } else {
                // Without the popup feature, a missing view or an empty list leaves nobody to call
                // back, so the source is completed here; otherwise the one who fired the request
                // would wait on.
                close();
            }
            return WaitFor(closed, token);
        });
}

engine::Task<> TutorialAdapter::WaitFor(engine::TaskSource<> closed, engine::CancelToken) { co_await closed.Task(); }

}  // namespace game
