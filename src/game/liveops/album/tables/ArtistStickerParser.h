#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace game {

enum class BookDirection : int { Left = 0, Right = 1 };  // where a page faces
DESCRIBED_ENUM(BookDirection, Left, Right)

// The place of a sticker on its page: from its middle, y up.
struct ArtistStickerUIConfig {
    struct Place {
        float X = 0, Y = 0;
        DESCRIBED(Place, X, Y)
    };
    std::string ArtistName;
    float Width = 0, Height = 0;
    float RotationZ = 0;  // degrees
    Place position;
    DESCRIBED(ArtistStickerUIConfig, (ArtistName, "artist_name"), (Width, "width"), (Height, "height"),
              (RotationZ, "rotation_z"), position)
};

// One page of the album.
struct CollectionBookConfig {
    game::BookDirection BookDirection = game::BookDirection::Left;
    std::string SetId;
    std::vector<ArtistStickerUIConfig> ArtistUIConfigs;
    DESCRIBED(CollectionBookConfig, (BookDirection, "book_direction"), (SetId, "set_id"),
              (ArtistUIConfigs, "artist_ui_configs"))
};

// Mark pages and stickers in a scene that an author lays out; ArtistStickerParser::Scan reads them.
// Unused in the game.
class CollectionBookConfigMono : public engine::Component {
public:
    game::BookDirection BookDirection = game::BookDirection::Left;
    std::string ArtistCollectionSetId;
    DESCRIBED(CollectionBookConfigMono, BookDirection, ArtistCollectionSetId)
};
class ArtistStickerConfigMono : public engine::Component {
public:
    std::string ArtistName;
    DESCRIBED(ArtistStickerConfigMono, ArtistName)
};

// Reads where stickers stand on the album's pages: from the server, the copy of the last time, or the game's own file.
// In play scripts "do stickers" writes what the open scene lays out.
class ArtistStickerParser : public std::enable_shared_from_this<ArtistStickerParser> {
public:
    using Callback = std::function<void(const std::vector<CollectionBookConfig>&)>;

    static std::vector<CollectionBookConfig>& BookConfigList();  // replaced as a whole
    engine::Task<> Load(Callback callback = nullptr);            // one at a time
    static bool LoadFromJson(std::string_view text);             // false: it makes no sense, and changes nothing

    static void Scan();
    static std::vector<CollectionBookConfigMono*> GetCollectionBooksForScan();
    static void SaveToJson();
    static std::string GetOutputPath();

private:
    static engine::Task<> LoadFrom(std::shared_ptr<ArtistStickerParser> me, Callback callback);
    bool isLoading_ = false;
};

}  // namespace game
