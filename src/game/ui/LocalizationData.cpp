#include "game/ui/LocalizationData.h"

#include "engine/base/Json.h"
#include "engine/base/PerRun.h"
#include "engine/files/Resources.h"

namespace game {
namespace {

struct Texts {
    std::map<std::string, std::string> byKey;
    Texts() {
        const auto file = engine::TheResources().Read("texts/en", ".json");
        if (file) engine::ReadJson(engine::TypeFor<decltype(byKey)>::Get(), &byKey, *file);
    }
};
engine::PerRun<Texts> texts;

}  // namespace

std::string LocalizationData::Get(std::string_view key, std::string_view fallback) {
    const auto found = texts->byKey.find(std::string(key));
    if (found != texts->byKey.end()) return found->second;
    return std::string(fallback.empty() ? key : fallback);
}

}  // namespace game
