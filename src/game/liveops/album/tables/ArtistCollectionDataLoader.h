#pragma once
#include "game/assets/loading/ILoadingOperation.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace game {

class ArtistStickerParser;

// Brings the album's tables: from the server, else the copies of the last time, else those that the game comes with.
// The two tables belong together, so they are taken and kept only as a pair that makes sense. It also has the layout of
// the pages read, and the pictures of the stickers fetched.
class ArtistCollectionDataLoader : public ILoadingOperation,
                                   public std::enable_shared_from_this<ArtistCollectionDataLoader> {
public:
    using Artists = std::optional<std::vector<ArtistFragmentConfig>>;  // none until they were read
    using Sets = std::optional<std::vector<ArtistCollectionSetConfig>>;

    ArtistCollectionDataLoader();
    ~ArtistCollectionDataLoader() override;

    // What was read last, by any loader.
    static Sets& CollectionSetConfigArray();
    static Artists& ArtistConfigArray();
    std::pair<Sets, Artists> GetLocalData();  // at once

    std::string Id() const override { return "ArtistCollectionDataLoader"; }
    float TimeoutSeconds() const override { return 10; }
    int MaxRetryCount() const override { return 3; }
    engine::Task<> LoadAsync(engine::CancelToken) override { return InitProgress(); }
    bool IsReadyToComplete() override { return _isArtistConfigLoaded && _isCollectionSetConfigLoaded; }
    void OnComplete() override;
    void OnError(const std::exception& error) override;
    void Dispose();

    // Whether an album can be made of them: no sticker without end, and artists in every set that is one letter.
    static bool MakeSense(const std::vector<ArtistCollectionSetConfig>& sets,
                          const std::vector<ArtistFragmentConfig>& artists);

private:
    using Me = std::shared_ptr<ArtistCollectionDataLoader>;
    struct Texts {
        std::string artists, sets;
    };
    engine::Task<> InitProgress();
    static engine::Task<> DownLoadData(Me me);
    static engine::Task<> DownloadTables(Me me);
    static engine::Task<std::string> DownloadArtistConfig(std::string link);
    static engine::Task<std::string> DownloadCollectionSetConfig(std::string link);
    bool Take(const Texts& texts);
    void OnDownloadArtistConfigComplete(Artists artists);
    void OnDownloadCollectionSetConfigComplete(Sets sets);

    static std::string ResolveCatalog();
    static engine::Task<bool> LoadCatalog(Me me);
    static void LoadAssetsWithLabel(bool success);
    static engine::Task<> DownloadPopupBundle();
    static engine::Task<> DownloadImageBundle();

    std::string _linkCollectionArtistSheet, _linkCollectionSetSheet, _catalogLink;
    std::shared_ptr<ArtistStickerParser> _stickerParser;
    bool _isCollectionSetConfigLoaded = false, _isArtistConfigLoaded = false;
};

}  // namespace game
