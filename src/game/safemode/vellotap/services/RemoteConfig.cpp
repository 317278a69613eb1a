#include "game/safemode/vellotap/services/RemoteConfig.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "platform/remote_config/RemoteConfigClient.h"

namespace game::vellotap {
namespace {

constexpr const char *kPrefix = "rc_", *kNested = "Settings";

struct Announcement {
    bool loaded = false;
    engine::Event<> raised;
};
Announcement& TheAnnouncement() {
    static engine::PerRun<Announcement> one;
    return *one;
}

enum class Form : std::uint8_t { Text, Float, Int, Long, Flag, List, Other };
Form FormOf(const engine::Member& field) {
    const engine::Type& type = field.type();
    const auto is = [&](const engine::Type& other) { return &type == &other; };
    if (is(engine::TypeFor<std::string>::Get())) return Form::Text;
    if (is(engine::TypeFor<float>::Get())) return Form::Float;
    if (is(engine::TypeFor<int>::Get())) return Form::Int;
    if (is(engine::TypeFor<std::int64_t>::Get())) return Form::Long;
    if (is(engine::TypeFor<bool>::Get())) return Form::Flag;
    return is(engine::TypeFor<std::vector<int>>::Get()) ? Form::List : Form::Other;
}

template <class T>
T& As(void* value) {
    return *static_cast<T*>(value);
}
template <class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

std::string TextOf(const engine::Json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

template <class F>
void EachField(F act) {
    for (const engine::Member& field : engine::TypeOf<RemoteData>().fields)
        act(field, kPrefix + std::string(field.name));
}

void Set(const std::string& name, const std::string& value) {
    const engine::Member* field = engine::TypeOf<RemoteData>().Field(name);
    if (!field) return;
    try {
        RemoteConfig::SetFieldValue(*field, &RemoteData::Instance(), value);
    } catch (const std::exception& error) { engine::LogWarning("Invalid key: " + name + " " + error.what()); }
}

}  // namespace

engine::Event<>& RemoteConfig::onLoaded() { return TheAnnouncement().raised; }
void RemoteConfig::EndLoad() {
    if (!std::exchange(TheAnnouncement().loaded, true)) TheAnnouncement().raised();
}

void RemoteConfig::OnCreated() {
    Singleton::OnCreated();
    LoadFromPrefs();
}

// ---------------------------------------------------------------- from afar
engine::Task<bool> RemoteConfig::LoadAsync(engine::CancelToken cancellation) {
    platform::RemoteConfigClient& client = platform::TheRemoteConfigClient();
    co_await client.SetLimits({.minimumFetchInterval = 0});
    const engine::Task<> fetch = client.Fetch();
    while (!fetch.Done()) co_await engine::NextFrame();
    if (fetch.Error() || client.LastFetchStatus() != platform::RemoteConfigClient::FetchStatus::Success) {
        engine::LogWarning("[RemoteConfig] Failed to fetch config: Failure");
        co_return false;
    }
    co_await client.Activate();
    FirebaseMergeAllKeys(client.AllValues());
    SaveToPrefs();
    EndLoad();
    engine::Log("[RemoteConfig] Loaded successfully.");
    co_return true;
}

void RemoteConfig::FirebaseMergeAllKeys(const Values& values) {
    for (const auto& [key, value] : values) {
        if (key.find(kNested) == std::string::npos) {
            Set(key, value);
            continue;
        }
        const engine::Json nested = engine::Json::parse(value);
        if (!nested.is_object()) throw std::invalid_argument(key + " is no object");
        for (const auto& [name, own] : nested.items()) Set(engine::Replace(key, kNested, "") + name, TextOf(own));
    }
}

void RemoteConfig::SetFieldValue(const engine::Member& field, void* record, const std::string& value) {
    field.Change(record, [&](void* at) {
        switch (FormOf(field)) {
            case Form::Text: As<std::string>(at) = value; break;
            case Form::Float: As<float>(at) = std::stof(value); break;
            case Form::Int: As<int>(at) = static_cast<int>(std::stoll(value)); break;
            case Form::Flag: As<bool>(at) = value == "1" || engine::ToLower(value) == "true"; break;
            default: break;
        }
    });
}

// ---------------------------------------------------------------- preferences
void RemoteConfig::LoadFromPrefs() {
    EachField([](const engine::Member& field, const std::string& key) {
        try {
            LoadFieldFromPrefs(field, &RemoteData::Instance(), key);
        } catch (const std::exception& error) {
            engine::Log(std::string("Error when loading remote config: ") + error.what());
        }
    });
    engine::Log("LoadPrefs Done");
}

void RemoteConfig::LoadFieldFromPrefs(const engine::Member& field, void* record, const std::string& key) {
    const engine::Preferences& kept = engine::ThePreferences();
    field.Change(record, [&](void* at) {
        switch (FormOf(field)) {
            case Form::Text: As<std::string>(at) = kept.Text(key, As<std::string>(at)); break;
            case Form::Float: As<float>(at) = kept.Float(key, As<float>(at)); break;
            case Form::Int: As<int>(at) = kept.Int(key, As<int>(at)); break;
            case Form::Long:
                As<std::int64_t>(at) = std::stoll(kept.Text(key, std::to_string(As<std::int64_t>(at))));
                break;
            case Form::Flag: As<bool>(at) = kept.Bool(key, As<bool>(at)); break;
            case Form::List: As<std::vector<int>>(at) = GetIntArray(kept.Text(key), ','); break;
            case Form::Other: break;
        }
    });
}

void RemoteConfig::SaveToPrefs() {
    EachField([](const engine::Member& field, const std::string& key) {
        SaveFieldToPrefs(field, &RemoteData::Instance(), key);
    });
    engine::ThePreferences().Save();
    engine::Log("SaveToPrefs Done");
}

void RemoteConfig::SaveFieldToPrefs(const engine::Member& field, const void* record, const std::string& key) {
    engine::Preferences& kept = engine::ThePreferences();
    field.Read(record, [&](const void* at) {
        switch (FormOf(field)) {
            case Form::Text: kept.SetText(key, As<std::string>(at)); break;
            case Form::Float: kept.SetFloat(key, As<float>(at)); break;
            case Form::Int: kept.SetInt(key, As<int>(at)); break;
            case Form::Long: kept.SetText(key, std::to_string(As<std::int64_t>(at))); break;
            case Form::Flag: kept.SetBool(key, As<bool>(at)); break;
            case Form::List: {
                std::vector<std::string> numbers;
                for (const int number : As<std::vector<int>>(at)) numbers.push_back(std::to_string(number));
                if (!numbers.empty()) kept.SetText(key, engine::Join(numbers, ","));
                break;
            }
            case Form::Other: break;
        }
    });
}

// ---------------------------------------------------------------- texts
std::vector<int> RemoteConfig::GetIntArray(const std::string& value, char separator, std::vector<int> fallback) {
    if (value.empty()) return fallback;
    std::vector<int> numbers;
    for (const std::string& part : engine::Split(value, {&separator, 1})) {
        const auto number = engine::ParseNumber<int>(engine::Trim(part));
        if (!number) {
            engine::LogError("ex: " + value + "--" + part + " is no number");
            return fallback;
        }
        numbers.push_back(*number);
    }
    return numbers;
}

std::optional<std::string> RemoteConfig::GetValueByKey(const std::string& data, const std::string& key) {
    const engine::Json values = engine::Json::parse(data);
    return values.contains(key) ? std::optional(TextOf(values[key])) : std::nullopt;
}

}  // namespace game::vellotap
