#pragma once
// What may follow a lost round, the first that applies: a free second try for beginners, a free one at a new kind of
// tile, an offer to come back, and the end of the play.

namespace game {

class ContainerBuilder;

// Registers the GameplayProcessHandler<OnLoseProcessContext> of a play scene, and the signals of its offers.
void RegisterOnGameLoseProcesses(ContainerBuilder& builder);

}  // namespace game
