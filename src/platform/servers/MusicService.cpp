// The music content service and the recommendation service. Their catalogue is the game's own song sheet, and for a
// few of its songs a "Night Mix" that only the service knows.
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "platform/servers/Routes.h"
#include "platform/servers/SamplePlayers.h"

namespace platform::servers {
namespace {

using Row = std::map<std::string, std::string>;
using Texts = std::vector<std::string>;

constexpr const char* kMedia = "https://media.noctavia.example/";
// A mix's files have names of their own, so that the game has to download them.
constexpr const char* kMixes = "https://api.noctavia.example/mixes/";
constexpr std::string_view kMixPrefix = "night-mix-";
constexpr std::int64_t kTokenLife = 3'600'000;  // milliseconds
constexpr std::size_t kSongsPerMix = 6, kRecommended = 12;

Texts Parts(std::string_view text, std::string_view separator) {
    return engine::Split(text, separator, engine::EmptyParts::Drop);
}
bool Mentions(std::string_view text, std::string_view part) {
    return engine::ToLower(text).find(engine::ToLower(part)) != std::string::npos;
}
std::string FileOf(const std::string& url) { return url.substr(url.rfind('/') + 1); }

// --- the catalogue

std::vector<Row> ReadSheet(std::string_view name) {
    const Texts lines = Parts(engine::TheResources().Read(name, ".tsv").value_or(""), "\n");
    std::vector<Row> rows;
    for (std::size_t line = 1; line < lines.size(); ++line) {
        const Texts header = engine::Split(lines[0], "\t"), cells = engine::Split(lines[line], "\t");
        Row& row = rows.emplace_back();
        for (std::size_t i = 0; i < std::min(header.size(), cells.size()); ++i) row[header[i]] = cells[i];
    }
    return rows;
}

// The game reads a song's parameters by their places in its older sheet.
Json ParametersOf(Row& song) {
    static const std::map<int, const char*> kColumns{
        {1, "SongName"},    {2, "ArtistName"},    {3, "levelUnlock"}, {10, "Midi"},  {11, "Mp3File"},
        {13, "MP3Preview"}, {23, "Difficulty"},   {31, "CoverImage"}, {32, "genre"}, {39, "SquareImage"},
        {40, "zrm_id_v3"},  {42, "NoteTimeUnit"}, {45, "Country"}};
    Json parameters = Json::array({{{"key", "id"}, {"value", song["ID"]}}});
    for (int place = 1; place <= kColumns.rbegin()->first; ++place) {
        const auto column = kColumns.find(place);
        if (column == kColumns.end()) parameters.push_back({{"key", "column_" + std::to_string(place)}, {"value", ""}});
        else parameters.push_back({{"key", column->second}, {"value", song[column->second]}});
    }
    return parameters;
}

void AddContents(Json& contents, const std::string& owner, const char* type, const std::string& url,
                 const Texts& slots) {
    const std::string file = engine::Replace(FileOf(url), kMixPrefix, "");  // as the media host has it
    for (const std::string& slot : slots) {
        contents.push_back({{"id", owner + "-" + slot},
                            {"name", file},
                            {"content_url", file},
                            {"file_type", file.substr(file.rfind('.') + 1)},
                            {"content_type", type},
                            {"slot_id", engine::TheSettings().Text("content.slots." + slot)}});
    }
}

struct Catalogue {
    Catalogue() {
        for (Row& row : ReadSheet("GameCachedData/Discovery_mapping_artist")) knownArtists[row["name"]] = row;
        std::vector<Row> rows = ReadSheet("song-metadata");
        for (Row& row : rows) Add(row);
        for (std::size_t i = 1; i < rows.size(); i += kSongsPerMix) {
            Row& mix = rows[i];
            mix["ID"] = "";
            mix["levelUnlock"] = "1";
            mix["SongName"] += " (Night Mix)";
            mix["zrm_id_v3"] += "-mix";
            for (const char* file : {"Midi", "Mp3File", "MP3Preview"}) {
                const std::string name = std::string(kMixPrefix) + FileOf(mix[file]);
                mixFiles[name] = "cached_songs/" + FileOf(mix[file]);
                mix[file] = kMixes + name;
            }
            Add(mix);
        }
    }

    Json ArtistOf(Row& song) {
        const std::string& name = song["ArtistName"];
        Json& artist = artists[name];
        if (artist.is_null()) {
            Row& known = knownArtists[name];
            const std::string id =
                known["zrmId"].empty() ? "artist-" + std::to_string(StableHash(name)) : known["zrmId"];
            artist = {{"id", id},
                      {"name", name},
                      {"romanized_name", name},
                      {"spotifyPopularity", StableHash(name) % 101},
                      {"genres", Parts(song["genre"], ";")},
                      {"contents", Json::array()}};
            const std::string& portrait = known["square_cover"].empty() ? song["SquareImage"] : known["square_cover"];
            AddContents(artist["contents"], id, "image", portrait, {"artist_image_kwd"});
        }
        return artist;
    }

    void Add(Row& row) {
        std::string& id = row["zrm_id_v3"];
        if (id.empty()) id = "song-" + row["ID"];
        Json contents = Json::array();
        AddContents(contents, id, "audio", row["Mp3File"], {"music", "music_test", "music_kwd"});
        AddContents(contents, id, "chart", row["Midi"], {"chart", "chart_test", "chart_kwd"});
        AddContents(contents, id, "audio", row["MP3Preview"], {"preview", "preview_test", "preview_kwd"});
        AddContents(contents, id, "image", row["SquareImage"], {"song_image_kwd", "song_card"});
        songs.push_back({{"id", id},
                         {"name", row["SongName"]},
                         {"song_name", {{"name", row["SongName"]}, {"romanized_name", row["SongName"]}}},
                         {"artists", Json::array({ArtistOf(row)})},
                         {"genres", Parts(row["genre"], ";")},
                         {"version", "Original"},
                         {"length", "Full"},
                         {"file_type", "ogg"},
                         {"thumbnail_url", row["SquareImage"]},
                         {"song_params", ParametersOf(row)},
                         {"contents", contents}});
    }

    std::map<std::string, Row> knownArtists;
    std::map<std::string, Json> artists;  // by name
    std::vector<Json> songs;
    std::map<std::string, std::string> mixFiles;  // their resources, by name
};
const engine::PerRun<Catalogue> catalogue;

bool IsMix(const std::string& id) { return id.ends_with("-mix"); }
bool IsGentle(const Json& song) {
    return std::ranges::any_of(song["song_params"], [](const Json& parameter) {
        return parameter["key"] == "Difficulty" && (parameter["value"] == "Easy" || parameter["value"] == "Normal");
    });
}

// The same for the same songs heard; the first is one that the game does not have. Newcomers get gentle ones first.
Texts Recommend(const std::string& seed) {
    constexpr std::size_t kNewcomer = 5;  // songs heard
    const Texts heard = Parts(seed, ",");
    std::vector<const Json*> songs;
    for (const Json& song : catalogue->songs) {
        if (std::ranges::count(heard, song["id"].get<std::string>()) == 0) songs.push_back(&song);
    }
    std::ranges::sort(songs, {}, [&](const Json* song) {
        const bool isTooHard = heard.size() < kNewcomer && !IsGentle(*song);
        return std::pair(isTooHard, StableHash(seed + song->at("id").get<std::string>()));
    });
    Texts ids;
    for (const Json* song : songs) ids.push_back(song->at("id"));
    const auto mix = std::ranges::find_if(ids, &IsMix);
    if (mix != ids.end()) std::iter_swap(ids.begin(), mix);
    ids.resize(std::min(ids.size(), kRecommended));
    return ids;
}

// --- the protocol

Answer Refuse(int status, int code, const char* message) {
    return Answer::Of({{"error", {{"code", code}, {"message", message}, {"detail", ""}}}}, status);
}

Answer Traced(const Request& request, const Json& body) {
    Answer answer = Answer::Of(body);
    const std::string now = std::to_string(UnixMilliseconds());
    answer.headers.insert(answer.headers.end(),
                          {{"x-honeycomb-sampling-status", "false"},
                           {"x-honeycomb-sampling-value", "100"},
                           {"x-honeycomb-timestamp-client-sent", request.Header("x-honeycomb-timestamp-client-sent")},
                           {"x-honeycomb-timestamp-server-received", now},
                           {"x-honeycomb-timestamp-server-sent", now}});
    return answer;
}

// A token says when it ends.
Json NewTokens() {
    const std::string end = std::to_string(UnixMilliseconds() + kTokenLife);
    return {{"game", "Noctavia"}, {"media", kMedia}, {"token", "access." + end}, {"refresh_token", "refresh." + end}};
}

template <Handler handler>
Answer WithToken(const Request& request) {
    const Texts token = Parts(request.Header("x-access-token"), ".");
    const bool isGood = token.size() == 2 && token[0] == "access" &&
                        engine::ParseNumber<std::int64_t>(token[1]).value_or(0) > UnixMilliseconds();
    return isGood ? handler(request) : Refuse(401, 4010, "Token is expired");
}

Answer Init(const Request& request) {
    const std::string key = request.BodyJson().at("access_key");
    const auto isIt = [&](const std::string& mode) {
        return engine::TheSettings().Text("content.keys." + mode) == key;
    };
    if (!isIt("normal") && !isIt("approval") && !isIt("kwd")) return Refuse(403, 4030, "Access key is invalid");
    Json answer = NewTokens();
    answer["game_id"] = "noctavia";
    answer["product_code"] = "nv1";
    return Traced(request, answer);
}

Answer Refresh(const Request& request) {
    const std::string token = request.BodyJson().at("refresh_token");
    return token.starts_with("refresh.") ? Traced(request, NewTokens()) : Refuse(401, 4011, "Refresh token is invalid");
}

// A page token is the number of entries before its page.
Answer Page(const Request& request, const std::vector<Json>& found) {
    const auto number = [&](const char* key) { return engine::ParseNumber<std::size_t>(request.Query(key, "")); };
    const std::size_t from = std::min(number("page_token").value_or(0), found.size());
    const std::size_t count = std::min(number("limit").value_or(50), found.size() - from);
    const std::string next = from + count < found.size() ? std::to_string(from + count) : "";
    const auto page = std::span(found).subspan(from, count);
    return Traced(request,
                  {{"data", std::vector(page.begin(), page.end())},
                   {"paging", {{"cursors", {{"after", next}, {"before", ""}}}, {"next", next}, {"previous", ""}}},
                   {"total", found.size()}});
}

bool HasGenre(const Json& entry, std::string_view genre) {
    return std::ranges::any_of(entry["genres"],
                               [&](const Json& own) { return engine::SameInAnyCase(own.get<std::string>(), genre); });
}

bool Matches(const Json& song, const Request& request) {
    const Texts ids = Parts(request.Query("id_list", ""), ",");
    if (!ids.empty() && std::ranges::count(ids, song["id"].get<std::string>()) == 0) return false;
    for (const std::string& condition : Parts(request.Query("where", ""), ",")) {
        constexpr std::string_view kNotOfGenre = "music_genres!=";
        if (!condition.starts_with(kNotOfGenre)) throw BadRequest("unknown condition " + condition);
        if (HasGenre(song, condition.substr(kNotOfGenre.size()))) return false;
    }
    if (const std::string key = request.Query("song_params_key", ""); !key.empty()) {
        const Json wanted{{"key", key}, {"value", request.Query("song_params_value")}};
        if (std::ranges::count(song["song_params"], wanted) == 0) return false;
    }
    const std::string keyword = request.Query("keyword", ""), type = request.Query("type", "");
    const bool isInName = Mentions(song["name"].get<std::string>(), keyword);
    const bool isInArtist = Mentions(song["artists"][0]["name"].get<std::string>(), keyword);
    if (type == "music_genres") return HasGenre(song, keyword);
    if (type == "artist_id") return song["artists"][0]["id"] == keyword;
    return type == "name" ? isInName : type == "artist" ? isInArtist : type.empty() && (isInName || isInArtist);
}

// The sheet's order stands for popularity.
Answer Search(const Request& request) {
    std::vector<Json> found;
    std::ranges::copy_if(catalogue->songs, std::back_inserter(found),
                         [&](const Json& song) { return Matches(song, request); });
    if (request.Query("sort_by", "") == "name")
        std::ranges::sort(found, {}, [](const Json& song) { return song["name"].get<std::string>(); });
    if (request.Query("sort_type", "") == "DESC") std::ranges::reverse(found);
    return Page(request, found);
}

Answer GetSong(const Request& request) {
    const auto known =
        std::ranges::find_if(catalogue->songs, [&](const Json& song) { return song["id"] == request.rest; });
    if (known == catalogue->songs.end()) return Refuse(404, 4040, "Song is not found");
    Json song = *known;
    song["fileType"] = known->at("file_type");
    song["thumbnailUrl"] = known->at("thumbnail_url");
    song.erase("file_type");
    song.erase("thumbnail_url");
    song["song_params"].push_back({{"key", "reco_song_ids"}, {"value", engine::Join(Recommend(request.rest), ";")}});
    return Traced(request, song);
}

Answer Artists(const Request& request) {
    int least = 0, most = 100;
    std::sscanf(request.Query("popularity", "").c_str(), "popularity>=%9d,popularity<=%9d", &least, &most);
    const std::string genre = request.Query("keyvalue", "");
    std::vector<Json> found;
    for (const auto& [name, artist] : catalogue->artists) {
        const int popularity = artist["spotifyPopularity"];
        const bool isOfGenre = genre.empty() || HasGenre(artist, genre);
        if (Mentions(name, request.Query("keyword", "")) && isOfGenre && popularity >= least && popularity <= most) {
            found.push_back(artist);
        }
    }
    return Page(request, found);
}

Answer Recommendations(const Request& request) {
    return Answer::Of({{"success", true}, {"data", {{"song_ids", Recommend(request.Query("ids"))}}}});
}

Answer MixFile(const Request& request) {
    const auto file = catalogue->mixFiles.find(request.rest);
    const auto bytes = file == catalogue->mixFiles.end() ? std::nullopt : engine::TheResources().Read(file->second);
    return Answer::Text(bytes.value_or(""), "application/octet-stream", bytes ? 200 : 404);
}

AT_LOAD(AddRoute("POST", "/v4/init", &Init) && AddRoute("POST", "/v4/refresh", &Refresh) &&
        AddRoute("GET", "/v4/search", &WithToken<&Search>) && AddRoute("GET", "/v4/song/*", &WithToken<&GetSong>) &&
        AddRoute("GET", "/v4/artists", &WithToken<&Artists>) && AddRoute("GET", "/recommend", &Recommendations) &&
        AddRoute("GET", "/mixes/*", &MixFile));

}  // namespace

std::vector<std::string> MixesOfTheService() {
    Texts ids;
    for (const Json& song : catalogue->songs) ids.push_back(song.at("id"));
    std::erase_if(ids, [](const std::string& id) { return !IsMix(id); });
    return ids;
}

}  // namespace platform::servers
