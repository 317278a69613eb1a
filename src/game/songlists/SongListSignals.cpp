#include "game/songlists/SongListSignals.h"

#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBusRegistration.h"

namespace game {

using namespace engine;

void DeclareSongListSignals(ContainerBuilder& builder) {
    DeclareSignal<OnClickSongCardSignal>(builder);
    DeclareSignal<SongCardFocusVisualSignal>(builder);
    DeclareSignal<ScrollToSongCardAnimSignal>(builder);
    DeclareSignal<QuickPlaySongChangeSignal>(builder);
    DeclareSignal<QuickPlayButtonVisualsChangeSignal>(builder);
    DeclareSignal<QuickPlayButtonVisibilityChangeSignal>(builder);
}

}  // namespace game
