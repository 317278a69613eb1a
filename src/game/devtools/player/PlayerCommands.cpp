// What a play script may do on the field, once the song is there.
//
//     do fingers "{'usesKeys': true}"   a ScriptedPlayer takes over, or changes its ways; JSON with ' for "
//     do note 30 collect                that note, which has no tile yet, can be collected,
//     do note 40 mood 3                 brings a mood,
//     do note 40 Single_Mood_Change     or is of a kind that no chart knows
#include "engine/base/json/Json.h"
#include "engine/host/ScriptCommands.h"
#include "game/devtools/player/ScriptedPlayer.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {
namespace {

using Words = std::span<const std::string>;

GamePlayCore& Field() {
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core) throw std::runtime_error("there is no field to play on");
    return *core;
}

void Play(Words words) {
    ScriptedPlayer& player = Field().Owner().GetOrAdd<ScriptedPlayer>();
    if (words.empty()) return;
    std::string json = words[0];
    std::ranges::replace(json, '\'', '"');
    const engine::Problems problems = engine::ReadJson(player, json, {.extendLists = false});
    if (!problems.empty()) throw std::runtime_error(engine::ToText(problems));
}

void ChangeNote(Words words) {
    if (words.size() < 2) throw std::runtime_error("a note and what it is to be are wanted");
    NoteData& note = *Field().noteDatas().at(engine::NumberIn<std::size_t>(words[0]));
    const auto kind = engine::TypeOf<NoteDataType>().Number(words[1]);
    if (kind) note.type = static_cast<NoteDataType>(*kind);
    else if (words[1] == "collect") note.canCollect = true;
    else if (words[1] == "mood" && words.size() == 3) note.dataDic["moodChangeCode"] = engine::NumberIn(words[2]);
    else throw std::runtime_error("a note cannot be that");
}

AT_LOAD(engine::AddScriptCommand("fingers", &Play) && engine::AddScriptCommand("note", &ChangeNote));

}  // namespace
}  // namespace game
