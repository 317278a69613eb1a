#pragma once
#include "engine/base/DateTime.h"

namespace game {

// The locked song that is free today.
class ISongOfTheDay {
public:
    virtual ~ISongOfTheDay() = default;
    // Its id and its content id; nothing when there is none today.
    virtual std::optional<std::pair<int, std::string>> GetSOTD() const = 0;
    virtual bool IsSOTDExist() const { return GetSOTD().has_value(); }  // and can be played
    virtual bool IsSongOfTheDay(int id, std::string_view zrmId) const = 0;
    virtual void SetSOTDPlayed() = 0;
    virtual bool IsPlayedToday() const = 0;
    virtual engine::DateTime EndOfDay() const = 0;
    virtual int SOTDPosition() const = 0;  // in the song list
};

// Implemented by SOTDService, which draws the song, and by DailySongChoiceService, which lets the player choose it.
class ISOTDService : public ISongOfTheDay {};
class IDailySongChoiceService : public ISongOfTheDay {};

}  // namespace game
