#include "game/safemode/quillarc/menu/GenreListUI.h"

#include "engine/scene/World.h"
#include "game/kit/utilities/Contains.h"
#include "game/safemode/quillarc/menu/ButtonSongGenre.h"

namespace game::quillarc {

void GenreListUI::BuildGenres(const SongList& songs) {
    for (engine::Entity* button : genreParent->Children()) engine::Destroy(*button);
    ActiveButton(Add(*buttonGenrePrefabA, "All"));
    std::vector<std::string> seen;
    for (const SongInfoRef& song : songs) {
        if (song->genre.empty() || Contains(seen, song->genre)) continue;
        Add(seen.size() % 2 == 0 ? *buttonGenrePrefabB : *buttonGenrePrefabA, song->genre);
        seen.push_back(song->genre);
    }
}
ButtonSongGenre& GenreListUI::Add(const ButtonSongGenre& kind, const std::string& genre) {
    auto& button = *engine::Copy(kind.Owner(), genreParent.Get()).Get<ButtonSongGenre>();
    button.Setup(genre, {this, &GenreListUI::HandleGenreClicked});
    button.Tint(colorNormal, false);
    return button;
}

void GenreListUI::ActiveButton(ButtonSongGenre& button) {
    if (currentButton) currentButton->Tint(colorNormal, false);
    currentButton = &button;
    button.Tint(colorActive, true);
}
void GenreListUI::HandleGenreClicked(ButtonSongGenre& button) {
    OnGenreSelected(button.genreName);
    ActiveButton(button);
}

}  // namespace game::quillarc
