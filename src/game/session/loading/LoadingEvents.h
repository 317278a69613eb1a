#pragma once
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

struct ConfigSongDataItem;

// What analytics hears of one load, step by step.
class LoadingEvents {
public:
    explicit LoadingEvents(const ConfigSongDataItem& song);

    bool isLocal = false;  // the file of the step under way
    bool isBlueprint = false;

    void ChartAsked();
    void ChartCame() const;
    void ChartOutOfReach() const;
    void ChartFailed() const;

    void ParseStarted() const;
    void Parsed(const std::string& parser, double seconds) const;
    void BlueprintBuilt() const;
    void NotParsed(const std::string& parser, const std::string& error) const;

    void AudioAsked();
    void AudioCame() const;
    void AudioOutOfReach() const;
    void AudioTryFailed(const std::string& error);  // others follow
    void AudioFailed() const;
    void AudioDoesNotFit() const;

    void Finished() const;

private:
    AnalyticsParameters Song(const char* from) const;
    AnalyticsParameters Timed() const;
    AnalyticsParameters Typed(AnalyticsParameters parameters) const;

    std::string id_, zrmId_, name_;
    double since_ = 0;  // real seconds at the beginning of the step
};

}  // namespace game
