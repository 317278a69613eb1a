#pragma once
// Small things the game remembers: volumes, counters, the last song. Setting changes them for this run, Save puts them
// on the disk.
#include "engine/base/OrderedMap.h"
#include "engine/base/types/Argument.h"

namespace engine {

class Preferences {
public:
    Preferences();  // read from the data folder; a file that cannot be read is set aside
    ~Preferences();

    // What was never set, or set as another kind, answers the default.
    int Int(std::string_view key, int fallback = 0) const;
    float Float(std::string_view key, float fallback = 0) const;
    std::string Text(std::string_view key, std::string fallback = {}) const;
    bool Bool(std::string_view key, bool fallback = false) const { return Int(key, fallback) != 0; }

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }
    void SetBool(std::string_view key, bool value) { Set(key, static_cast<int>(value)); }

    bool Has(std::string_view key) const { return values_.Has(key); }
    void Delete(std::string_view key);
    void DeleteAll();
    void Save();  // within a frame at its end, however often it is asked for

private:
    void EndFrame();
    void SaveNow();
    void Set(std::string_view key, Argument value);
    void Load();
    bool Read(const std::string& text);  // false when it makes no sense
    OrderedMap<std::string, Argument> values_;
    bool changed_ = false, saveWanted_ = false;
};

Preferences& ThePreferences();

}  // namespace engine
