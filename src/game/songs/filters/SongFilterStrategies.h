#pragma once
#include "game/songs/filters/ISongFilterStrategy.h"

namespace game {

// A genre, or all songs.
class DefaultSongFilterStrategy : public ISongFilterStrategy {
public:
    std::string Key() const override { return ""; }
    int Order() const override { return -100; }
    SongList GetSongConfigs(const SongFilterContext& context) override;
};

class CachingSongFilter : public ISongFilterStrategy, public ISongFilterCache {
public:
    SongList GetSongConfigs(const SongFilterContext& context) override;
    const SongList& CachedResult() const override { return cachedResult_; }
    void ClearCache() override { cachedResult_.clear(); }
    void Dispose() { ClearCache(); }

private:
    virtual SongList Find(const ConfigSongData& songs) const = 0;
    SongList cachedResult_;
};

// Songs without a star yet: first those the player has tried. With them the song of the night, which may be the last
// one.
class SuggestedSongFilterStrategy : public CachingSongFilter {
public:
    std::string Key() const override { return "Suggested"; }
    int Order() const override { return 0; }
    bool HasTabWhenEmpty() const override { return false; }

private:
    SongList Find(const ConfigSongData& songs) const override;
};

// Songs the player has records of: first those with most left to reach.
class YourSongFilterStrategy : public CachingSongFilter {
public:
    std::string Key() const override { return "Your Song"; }
    int Order() const override { return 1; }

private:
    SongList Find(const ConfigSongData& songs) const override;
};

}  // namespace game
