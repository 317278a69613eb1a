#pragma once
#include "game/charts/ISongData.h"
#include "game/charts/MidiNoteParserResult.h"

namespace game {

// One song of the catalogue.
struct ConfigSongDataItem : ISongData {
    int id = 0;
    std::string songName, singerName, artistId;
    std::string urlNoteData, urlAudioFile;
    std::string str_SongClip = "0";   // where each of its tracks starts, in seconds: "0;30;60"
    std::string str_SongSpeed = "1";  // and how fast it is
    bool isChangePitch = false;
    float beginDistanceBySecond = 1500;
    float gameSpeedBegin = 1;
    float gameSpeedIncrease = 0.25f;  // added with each round
    float manualContentSpeed = 1;     // of the tiles, set by hand
    float noteTimeUnit = 0;           // milliseconds of one tile
    float startTime = 0, endTime = 0;
    std::string moodchangeSound;

    // Read with the chart of the current play.
    std::vector<TimedSpeed> speedByTempo;
    float speedByChartwright = 0;

    bool IsHaveStartEndTime() const { return startTime != 0 || endTime != 0; }

    const std::vector<float>& SongTrackSpeed() const override;
    const std::vector<float>& SongTrackClip() const override;
    const std::vector<float>& SongTrackClipScaled() const override;
    float NoteTimeUnit() const override { return noteTimeUnit; }
    float BeginDistanceBySecond() const override { return beginDistanceBySecond; }
    SongWindow Window() const override { return {startTime, endTime}; }

private:
    mutable std::vector<float> speeds_, clips_, clipsScaled_;
};

}  // namespace game
