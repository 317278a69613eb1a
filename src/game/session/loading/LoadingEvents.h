#pragma once
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

struct ConfigSongDataItem;

// What analytics hears of one load.
class LoadingEvents {
public:
    explicit LoadingEvents(const ConfigSongDataItem& song);

    bool isBlueprint = false;
    void BeginStep();  // `seconds` count from here

    void Step(const char* event) const;  // "get_midi_start"
    void Fetched(const char* event, bool isLocal) const;
    void Missed(const char* event, bool isLocal) const;
    void ParseStarted() const;
    void Parsed(const std::string& parser, double milliseconds) const;
    void NotParsed(const std::string& parser, const std::string& error) const;
    static void OfNewUser(const char* event, bool tellsFrom = true);  // before the first song is over

    void MidiMissing(const std::string& reason) const;
    void Mp3Missing(const std::string& reason) const;

private:
    AnalyticsParameters Song(const char* from) const;
    AnalyticsParameters Timed(bool isLocal) const;
    const char* Type() const { return isBlueprint ? "blueprintv4" : "midi"; }
    std::string id_, zrmId_, name_;
    double since_ = 0;
};

}  // namespace game
