#pragma once
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

// Gives a scope a bus of its own, inside the one of the enclosing scope.
void RegisterSignalBus(ContainerBuilder& builder, Lifetime lifetime = Lifetime::Singleton);
// The same inside a bus of the caller's choice, or inside none.
void RegisterSignalBus(ContainerBuilder& builder, SignalBus* parentSignalBus);

// Declares signals on the bus that the scope will have: its own, or the nearest.
template <class Signal>
void DeclareSignal(ContainerBuilder& builder, bool enableAsync = false) {
    builder.RegisterBuildCallback(
        [=](Container& container) { container.Resolve<SignalBus>().DeclareSignal<Signal>(enableAsync); });
}
template <class Key, class Signal>
void DeclareSignal(ContainerBuilder& builder, bool enableAsync = false) {
    builder.RegisterBuildCallback(
        [=](Container& container) { container.Resolve<SignalBus>().DeclareSignal<Key, Signal>(enableAsync); });
}

}  // namespace game
