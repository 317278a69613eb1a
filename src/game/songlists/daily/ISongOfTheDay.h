#pragma once
#include "engine/base/DateTime.h"

namespace game {

// The song that is offered to everyone, today.
class ISongOfTheDay {
public:
    virtual ~ISongOfTheDay() = default;
    virtual std::optional<std::pair<int, std::string>> GetSOTD() const = 0;  // its ids; nothing on a day without
    virtual bool IsSOTDExist() const { return GetSOTD().has_value(); }       // and can be played
    virtual bool IsSongOfTheDay(int id, std::string_view zrmId) const = 0;
    virtual void SetSOTDPlayed() = 0;
    virtual bool IsPlayedToday() const = 0;
    virtual engine::DateTime EndOfDay() const = 0;
    virtual int SOTDPosition() const = 0;  // in the song list
};

// The game chooses it, or the player does.
class ISOTDService : public ISongOfTheDay {};
class IDailySongChoiceService : public ISongOfTheDay {};

}  // namespace game
