#pragma once
#include "../gameplay/Fingers.h"
#include "engine/host/ScriptCommands.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// The field, with a tile's time of a quarter of a second.
struct TileField : Fingers {
    TileField() { song->noteTimeUnit = 250; }

    // As a play script does it.
    static void Do(const std::string& command, std::vector<std::string> words) {
        engine::FindScriptCommand(command)(words);
    }
    static void Switch(const std::string& feature, const std::string& json) { Do("feature", {feature, json}); }

    // Half a second in each lane.
    static NotePtr Chain(NoteDataType type, std::vector<int> lanes) {
        NotePtr note = Long(0, static_cast<float>(lanes.size()) / 2, lanes[0], type);
        note->segmentNoteDuration = std::vector<float>(lanes.size(), 0.5f);
        if (type == NoteDataType::Slide) {
            note->segmentLane = lanes;
            note->segmentMidi = std::vector<int>(lanes.size(), 480);
            note->segmentDurationScaled = note->segmentNoteDuration;
            note->laneSlider = lanes.back();
        } else {
            note->segmentLane = std::vector<int>(lanes.begin() + 1, lanes.end());
        }
        return note;
    }
    // A song that begins with this note; its tile has come to the line.
    template <class T = TileBase>
    T& Await(NotePtr note) {
        Core().Stop();
        Begin({note, Note(8, 2)});
        WaitFor(0);
        return dynamic_cast<T&>(*Core().activeTiles[0]);
    }
    template <class T = TileBase>
    T& Press(NotePtr note) {
        T& tile = Await<T>(note);
        Down(OnLine(note->laneIndex));
        return tile;
    }
    template <class Value>
    void Hear(MessageBusType type, std::vector<Value>& heard) {
        MessageBus::Instance().Subscribe(type, {[&heard](const Message& m) { heard.push_back(m.data.Or(Value(-1))); }});
    }
};

}  // namespace game
