/*
 * Keeps, for one run, the event and the component through which copies are announced; the
 * announcement is a routine on that component which waits for the frame's end.
 */
#include "game/kit/utilities/ExtendedGameObject.h"

namespace game {
namespace {

struct Watching {
    engine::Event<> copied;
    engine::Ref<engine::Component> behaviour;
};
engine::PerRun<Watching> watching;

engine::Routine TellAtTheEnd() {
    co_await engine::EndOfFrame();
    watching->copied();
}

}  // namespace

engine::Event<>& ExtendedGameObject::OnObjectInstantiated() { return watching->copied; }
engine::Ref<engine::Component>& ExtendedGameObject::Behaviour() { return watching->behaviour; }

void ExtendedGameObject::Tell() {
    // Each copy starts a routine of its own, so three copies in a frame raise the event three
    // times.
    if (watching->behaviour) watching->behaviour->Start(TellAtTheEnd());
}

}  // namespace game
