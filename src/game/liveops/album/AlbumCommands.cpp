// For play scripts: "do collection songs 4" as if so many songs had been started, "do collection pack 5", "do
// collection stars 10", "do collection own beethoven 1"; "do collection new 1" for a player who has not met the album,
// and "do collection" writes down what there is.
#include "engine/base/text/Format.h"
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/player/GlobalService.h"

namespace game {

namespace {

void Report(ArtistCollectionManager& album) {
    std::string owned;
    for (const auto& [artist, fragments] : album.GetAllArtistOwn())
        owned += engine::Format(" {0} {1}{2}", artist, fragments, album.IsArtistEnough(artist) ? "*" : "");
    engine::TheJournal().Note(
        "album", engine::Format("pack {0}, stars {1}, announced {2}, explained {3}:{4}", album.ArtistFragment(),
                                album.StickerStar(), static_cast<int>(album.IsAnnouncePopupShown()),
                                static_cast<int>(album.IsTutorialDone()), owned));
}

void Album(std::span<const std::string> words) {
    ArtistCollectionManager* album = ArtistCollectionManager::Instance();
    if (!album) return engine::TheJournal().Note("album", "off");
    if (words.empty()) return Report(*album);
    const int number = engine::NumberIn(words.back());
    if (words[0] == "songs") GlobalService::SetCountSongStart(number);
    else if (words[0] == "pack") album->SetArtistFragment(number);
    else if (words[0] == "stars") album->SetStickerStar(number);
    else if (words[0] == "own" && words.size() == 3) album->Model()->AddOwnArtistFragment(words[1], number);
    else if (words[0] == "new") {
        album->SetIsAnnouncePopupShown(number == 0);
        album->SetIsTutorialDone(number == 0);
    } else throw std::invalid_argument("do collection [songs|pack|stars NUMBER | own ARTIST NUMBER]");
    album->Model()->SaveData();
}

AT_LOAD(engine::AddScriptCommand("collection", &Album));

}  // namespace

}  // namespace game
