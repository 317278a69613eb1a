#pragma once
#include "engine/base/types/Type.h"

namespace game {

// A song as the music content service describes it.
struct SongData {
    struct Artist {
        std::string id, name;
        DESCRIBED(Artist, id, name)
    };
    struct Parameter {
        std::string key, value;
        DESCRIBED(Parameter, key, value)
    };
    std::string id, name;
    std::string version;  // "Original" for an original recording
    std::string length;   // "Full" for the full-length one
    std::vector<std::string> genres;
    std::vector<Artist> artists;
    std::vector<std::shared_ptr<Parameter>>
        song_params;  // in the columns' order of the older song sheet; some are missing
    DESCRIBED(SongData, id, name, version, length, genres, artists, song_params)
};

}  // namespace game
