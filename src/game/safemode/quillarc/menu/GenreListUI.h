#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

class ButtonSongGenre;

// A button for each genre of the list, after one for all.
class GenreListUI final : public engine::Component {
public:
    engine::Ref<ButtonSongGenre> buttonGenrePrefabA, buttonGenrePrefabB;  // take turns
    engine::Ref<engine::Entity> genreParent;
    engine::Color colorNormal, colorActive;
    engine::Event<const std::string&> OnGenreSelected;

    void Init(const SongList& songs) { BuildGenres(songs); }
    void BuildGenres(const SongList& songs);
    void ActiveButton(ButtonSongGenre& button);
    void HandleGenreClicked(ButtonSongGenre& button);
    DESCRIBED(GenreListUI, buttonGenrePrefabA, buttonGenrePrefabB, genreParent, colorNormal, colorActive)

private:
    ButtonSongGenre& Add(const ButtonSongGenre& kind, const std::string& genre);
    engine::Ref<ButtonSongGenre> currentButton;
};

}  // namespace game::quillarc
