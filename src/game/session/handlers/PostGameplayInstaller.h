#pragma once

namespace game {

class ContainerBuilder;

// Chooses who decides what follows a song, by the play's mode and the features that are on.
void InstallPostGameplay(ContainerBuilder& builder);

}  // namespace game
