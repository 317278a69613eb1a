#pragma once
#include "engine/base/OrderedMap.h"
#include "game/safemode/vellotap/kit/Singleton.h"

namespace game::vellotap {

enum class FirebaseStatus : std::uint8_t { INIT, READY, FAILED };
enum class AuthType : std::uint8_t { None, Facebook, Google, Apple };

// Starts the analytics service for this game, and knows how the player is signed in. Unused in the game.
class FirebaseSDK final : public Singleton<FirebaseSDK> {
public:
    static FirebaseStatus& firebaseStatus();
    static engine::Event<>& onReady();
    static engine::Event<>& onAuthStateChanged();
    static engine::Event<>& onLogout();  // raised once a run at most

    static bool IsReady() { return firebaseStatus() == FirebaseStatus::READY; }
    static bool IsFailed() { return firebaseStatus() == FirebaseStatus::FAILED; }
    static AuthType authType();
    static void SetAuthType(AuthType type);
    void AuthStateChanged();
    static std::string DictionaryToString(const engine::OrderedMap<std::string, std::string>& table);
    DESCRIBED(FirebaseSDK)

private:
    void OnCreated() override;
    engine::Task<> StartFirebase();
    bool _isLoggedOut = false;
};

}  // namespace game::vellotap
