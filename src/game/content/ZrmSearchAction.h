/*
 * Collects the terms of a song search, one chained call at a time, and holds them until Run. The
 * inline setters write into one SearchSongRequest and two callbacks and hand on the same object as
 * an rvalue, so a chain can start on a temporary and end in a move into a variable. They may come
 * in any order, and a later call for the same field replaces the earlier value.
 */
#pragma once
#include "game/content/SongData.h"

namespace game {

enum class Sort_Type : int { None = 0, ASC = 1, DESC = 2 };
enum class SortField : int { Name = 0, Duration = 1, Speed = 2, BitRates = 3, SongParams = 4 };

// What a song search asks for. What is empty is not sent.
struct SearchSongRequest {
    std::string keyword, type, songParamKey, songParamValue, pageToken;
    std::vector<std::string> songIds, contentIds;
    std::string sortBy;
    Sort_Type sortType = Sort_Type::None;
    int limit = 50;
    std::string where, orderBy, extraFields;
};

// A song search under construction; ZrmSDK hands them out.
//
//     ZrmSDK::Instance().SearchSong("moon").Limit(20).OnSuccess(show).OnError(complain).Run();
//
// What the service or the network refuses reaches OnSuccess, without songs and with a ResponseCode other than 1000.
class [[nodiscard]] ZrmSearchAction {
public:
    using Self = ZrmSearchAction&&;

    Self Keyword(std::string text) { return Set(request_.keyword, text); }
    Self Type(std::string type) { return Set(request_.type, type); }
    Self ParamKey(std::string key) { return Set(request_.songParamKey, key); }
    Self ParamValue(std::string value) { return Set(request_.songParamValue, value); }
    Self PageToken(std::string token) { return Set(request_.pageToken, token); }
    Self SongIds(std::vector<std::string> ids) { return Set(request_.songIds, ids); }
    Self IncludeContentIds(std::vector<std::string> ids) { return Set(request_.contentIds, ids); }
    Self ExtraFields(std::string names) { return Set(request_.extraFields, names); }
    Self Where(std::string condition) { return Set(request_.where, condition); }
    Self OrderBy(std::string order) { return Set(request_.orderBy, order); }
    Self Limit(int limit) { return Set(request_.limit, limit); }
    Self SortBy(SortField field, Sort_Type type);
    Self SortBy_SongParam(Sort_Type type, const std::string& key);
    Self OnError(std::function<void(const std::string&)> callback) { return Set(searchError_, callback); }
    Self OnSuccess(std::function<void(const SearchSongResponse&)> callback) { return Set(searchSuccess_, callback); }

    void Run() const;

private:
    // The setters take their argument by value, so moving from it here empties their own copy and
    // not the caller's object. The result refers to this same object: kept under a name as a
    // reference, it would dangle once the temporary that began the chain is gone.
    template <class T>
    Self Set(T& field, T& value) {
        field = std::move(value);
        return std::move(*this);
    }
    SearchSongRequest request_;
    std::function<void(const std::string&)> searchError_;
    std::function<void(const SearchSongResponse&)> searchSuccess_;
};

}  // namespace game
