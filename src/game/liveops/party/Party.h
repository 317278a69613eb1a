#pragma once
#include "game/liveops/party/PartyFeatures.h"

namespace game {

// A timed event that dresses parts of the game, as a document on the server describes it. That it is on is kept in the
// preferences.
struct Party {
    struct PartyEventArgs {
        Party& party;
        bool isNew;  // it was never on before
    };
    // Null, with the reason in the log, for a document that is none. Addresses that are not of the web are dropped.
    static std::shared_ptr<Party> ParseFromJSON(const std::string& json);

    std::string id;
    engine::DateTime startAt, endAt;  // local
    std::vector<std::shared_ptr<BaseFeature>> features;
    std::string conditionBegin;  // SQL on the event database; it begins once that answers 1 or more
    std::string json;
    engine::Event<const PartyEventArgs&> OnPreload, OnActivate, OnDeactivate;

    bool IsActivated() const;
    bool CheckCondition(engine::DateTime now) const;
    void Preload() { OnPreload({*this, IsNew()}); }
    void Activate() { Switch(true); }
    void Deactivate() { Switch(false); }

    template <class Feature>
    std::shared_ptr<Feature> First() const {
        for (const auto& feature : features) {
            if (auto found = std::dynamic_pointer_cast<Feature>(feature)) return found;
        }
        return nullptr;
    }

private:
    bool IsNew() const;
    void Switch(bool on);
};

}  // namespace game
