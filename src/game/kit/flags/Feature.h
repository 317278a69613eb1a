#pragma once
#include "engine/base/types/Type.h"

namespace game {

inline constexpr bool kPreferDefault = true;
inline constexpr bool kOn = true;

// One switchable feature of the game: whether it is on, and its settings. Remote configuration decides, unless it does
// not know the feature or the feature prefers its own defaults. Cheap to copy, and a copy answers like the original.
class AnyFeature {
public:
    const char* Key() const { return key_; }
    bool IsEnabled() const;

protected:
    using Make = std::shared_ptr<void> (*)();
    AnyFeature(const char* key, bool preferDefault, bool isEnabled, Make make)
        : key_(key), default_(make()), preferDefault_(preferDefault), isEnabled_(isEnabled) {}
    const void* FindConfig(const engine::Type& type, Make make) const;

    const char* key_;
    std::shared_ptr<void> default_;
    bool preferDefault_, isEnabled_;
};

// The settings' header is needed only by those who ask for them:
//
//     #include "game/config/features/FeatureConfig.h"
//     if (Singleton::FeatureConfig().StrongNote.IsEnabled()) ...
//
//     #include "game/config/features/TileFeatures.h"
//     const float distance = Singleton::FeatureConfig().AllLaneFlickNote.Config().FlickDistance;
template <class T>
class Feature : public AnyFeature {
public:
    explicit Feature(const char* key, bool preferDefault = false, bool isEnabled = false)
        : AnyFeature(key, preferDefault, isEnabled, &New) {}

    const T& Config() const { return *static_cast<const T*>(FindConfig(engine::TypeFor<T>::Get(), &New)); }
    std::pair<bool, const T&> FetchConfigs() const {
        const bool isEnabled = IsEnabled();
        return {isEnabled, Config()};
    }
    // Reads the remote values now rather than while playing.
    void PrewarmConfigs() const { FetchConfigs(); }

    T DefaultConfig() const { return *static_cast<const T*>(default_.get()); }
    void SetDefaultConfig(T config) { default_ = std::make_shared<T>(std::move(config)); }

private:
    friend struct engine::TypeFor<Feature>;
    static std::shared_ptr<void> New() { return std::make_shared<T>(); }
};

}  // namespace game

// In data: { "enabled": true, "config": { ... } }
template <class T>
struct engine::TypeFor<game::Feature<T>> {
    static const Type& Get() {
        using Self = game::Feature<T>;
        static const Member members[] = {
            {"preferDefault", &Self::preferDefault_},
            {"enabled", &Self::isEnabled_},
            {"DefaultConfig", &Self::DefaultConfig, Sets(&Self::SetDefaultConfig), "config"},
        };
        static const Type type =
            Describe({NameOf<Self>(), sizeof(Self), {members, std::size(members)}, nullptr, &typeid(Self), 0, 0, {}});
        return type;
    }
};
