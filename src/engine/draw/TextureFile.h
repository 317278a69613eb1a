#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Task.h"

namespace engine {

class Texture;
struct Levels;
struct LevelPlan;

// What a texture was decoded from, when it was not loaded from the resources. With it the pixels, ten times as large,
// need not stay in memory once the GPU has them.
void KeepFile(const Texture& texture, std::shared_ptr<const std::string> file);

// A texture of such a file, decoded and made ready for the GPU by a worker; null, and a line in the log, when that is
// no picture. One that is handed in shows it from then on, in place of a new one.
Task<Ref<Texture>> DecodeLater(std::shared_ptr<const std::string> file, std::string name, Ref<Texture> into = {});

// Without frames that are drawn, most pictures are never looked at.
bool AreFramesDrawn();
// Over when workers have decoded these, whatever else waits for them, and the GPU has them, or after a second; at once
// where none are drawn.
Task<> DecodeFirst(std::vector<Ref<Texture>> pictures);

// As a worker made them beside its pixels, until the GPU has them. Null when there are none, or others.
const Levels* ReadyLevels(const Texture& texture, const LevelPlan& plan);

}  // namespace engine
