#pragma once
#include <string>

#include "game/charts/MidiNoteParserResult.h"

// The chart as an SVG picture: four lanes across, time upwards, one column after the other.
std::string DrawChart(const game::MidiNoteParserResult& chart, float secondsPerBeat);
