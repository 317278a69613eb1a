/*
 * Compares the layout's number with themesShow once, at creation, and switches its object on or
 * off.
 */
#include "game/legacy/menus/widgets/ShowHideForThemes.h"

#include "engine/scene/Entity.h"
#include "game/legacy/menus/OlderLayout.h"

namespace game {

void ShowHideForThemes::OnCreated() { Owner().SetActive(static_cast<int>(OlderLayout()) == themesShow); }

}  // namespace game
