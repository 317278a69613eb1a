#include "engine/files/Preferences.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/time/FrameLoop.h"

namespace engine {

static constexpr std::string_view kFile = "preferences.json";

Preferences& ThePreferences() {
    static PerRun<Preferences> preferences;
    return *preferences;
}

Preferences::Preferences() {
    TheFileWriter();  // must outlive this, which saves at its end
    TheDataFolder();
    TheFrameLoop().Add(Phase::EndOfFrame, {this, &Preferences::EndFrame});
    Load();
}
Preferences::~Preferences() { SaveNow(); }

void Preferences::Load() {
    if (!TheDataFolder().Has(kFile) && !std::filesystem::exists(TheDataFolder().PathOf(kFile))) return;
    const auto text = TheDataFolder().ReadOrSetAside(kFile);
    if (text && Read(*text)) return;
    if (text) TheDataFolder().SetAside(kFile);
    TheDataFolder().Restore(kFile, [this](const std::string& copy) { return Read(copy); });
}

bool Preferences::Read(const std::string& text) {
    Problems problems;
    const Json json = ParseJson(text, problems, kFile);
    if (problems.empty() && !json.is_object()) problems.push_back({std::string(kFile), "expected an object"});
    if (!problems.empty()) {
        LogError(ToText(problems));
        return false;
    }
    for (const auto& [key, value] : json.items()) {
        if (value.is_string()) values_[key] = value.get<std::string>();
        else if (value.is_number_float()) values_[key] = value.get<float>();
        else if (value.is_number()) values_[key] = value.get<int>();
    }
    return true;
}

int Preferences::Int(std::string_view key, int fallback) const {
    const Argument* value = values_.Find(key);
    return value && value->is == Argument::Is::Int ? static_cast<int>(value->whole) : fallback;
}
float Preferences::Float(std::string_view key, float fallback) const {
    const Argument* value = values_.Find(key);
    return value && value->is == Argument::Is::Float ? static_cast<float>(value->real) : fallback;
}
std::string Preferences::Text(std::string_view key, std::string fallback) const {
    const Argument* value = values_.Find(key);
    return value && value->is == Argument::Is::Text ? value->text : std::move(fallback);
}

void Preferences::Set(std::string_view key, Argument value) {
    values_[std::string(key)] = std::move(value);
    changed_ = true;
}
void Preferences::Delete(std::string_view key) { changed_ |= values_.Remove(key); }
void Preferences::DeleteAll() {
    changed_ |= !values_.empty();
    values_.clear();
}

void Preferences::Save() {
    saveWanted_ = true;
    if (!TheFrameLoop().Running()) SaveNow();
}
void Preferences::EndFrame() {
    if (saveWanted_) SaveNow();
}
void Preferences::SaveNow() {
    saveWanted_ = false;
    if (!changed_) return;
    changed_ = false;
    std::string text;
    for (const auto& [key, value] : values_) {
        text += (text.empty() ? "{\n" : ",\n") + WriteJson(key) + ": ";
        if (value.is == Argument::Is::Text) text += WriteJson(value.text);
        else if (value.is == Argument::Is::Float) text += WriteJson(static_cast<float>(value.real));
        else text += std::to_string(value.whole);
    }
    TheDataFolder().Write(kFile, text.empty() ? "{}\n" : text + "\n}\n");
}

}  // namespace engine
