#pragma once
// Songs and artists as the music content service describes them. The members are the JSON keys.
#include "engine/base/types/Type.h"

namespace game {

// One file of a song or an artist. Its slot says what it is for: music, chart, cover.
struct ZrmContent {
    std::string id, name;
    std::string content_url;  // below the media host's address
    std::string file_type, content_type, slot_id;
    DESCRIBED(ZrmContent, id, name, content_url, file_type, content_type, slot_id)
};

struct ZrmArtist {
    std::string id, name;
    std::string romanized_name = {};
    int spotifyPopularity = 0;
    std::vector<std::string> genres = {};
    std::vector<ZrmContent> contents = {};
    DESCRIBED(ZrmArtist, id, name, romanized_name, spotifyPopularity, genres, contents)
};

struct SongName {
    std::string name, romanized_name;
    DESCRIBED(SongName, name, romanized_name)
};

struct SongParam {
    std::string key, value;
    DESCRIBED(SongParam, key, value)
};
using SongParams = std::vector<std::shared_ptr<SongParam>>;  // in the columns' order of the older song sheet

// A song in the answer to a search.
struct SongData {
    using Artist = ZrmArtist;
    using Parameter = SongParam;

    std::string id, name;
    SongName song_name;
    std::string version;  // "Original" for an original recording
    std::string length;   // "Full" for the full-length one
    std::string duration, file_type, thumbnail_url;
    int bit_rates = 0, speed = 0;
    std::vector<std::string> genres;
    std::vector<Artist> artist, artists;
    SongParams song_params;
    std::vector<ZrmContent> contents;
    DESCRIBED(SongData, id, name, song_name, version, length, duration, file_type, thumbnail_url, bit_rates, speed,
              genres, artist, artists, song_params, contents)
};

// How the call that fetched an answer went; never read from its JSON.
struct CallOutcome {
    int ResponseCode = 0;  // 1000 when it went well
    std::string ErrorMessage;
};

// A song that was asked for by its id. Three of its keys are spelt differently.
struct SingleSongResponse : CallOutcome {
    std::string id, name;
    SongName song_name;
    std::string version, length, duration, fileType, thumbnailUrl;
    int bitRates = 0, speed = 0;
    std::vector<std::string> genres;
    std::vector<ZrmArtist> artists;
    SongParams song_params;
    std::vector<ZrmContent> contents;
    DESCRIBED(SingleSongResponse, id, name, song_name, version, length, duration, fileType, thumbnailUrl, bitRates,
              speed, genres, artists, song_params, contents)
};

// Tokens for the pages around this one; empty where there is none.
struct Paging {
    struct Cursor {
        std::string after, before;
        DESCRIBED(Cursor, after, before)
    };
    Cursor cursors;
    std::string next, previous;
    DESCRIBED(Paging, cursors, next, previous)
};

struct SearchSongResponse : CallOutcome {
    std::vector<SongData> data;
    Paging paging;
    int total = 0;  // of all pages
    DESCRIBED(SearchSongResponse, data, paging, total)
};

struct ArtistResponse : CallOutcome {
    std::vector<ZrmArtist> data;
    Paging paging;
    int total = 0;
    DESCRIBED(ArtistResponse, data, paging, total)
};

// A file that is on the device now.
struct DownloadInfo {
    int downloadedTime = 0;  // milliseconds, without those in the background
    std::string url;         // the link that served it, "Embed File" or "LocalCache - NA"
    std::string localPath;
    ZrmContent content;
    std::string bytes;
};

// The answer to a sign-in; that to a refresh lacks the last two.
struct InitResponse : CallOutcome {
    std::string game, media, refresh_token, token, game_id, product_code;
    DESCRIBED(InitResponse, game, media, refresh_token, token, game_id, product_code)
};

}  // namespace game
