#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Another app of ours, as the configuration lists it: up to eight fields joined by "#".
struct CrossPromotion {
    explicit CrossPromotion(std::string_view entry);

    std::size_t fields = 0;
    std::string bannerUrl, iconUrl, link;  // empty where they lead elsewhere than to the web or a store
    std::string clickEvent, titleKey;
    std::string tileImpressionEvent, cellImpressionEvent;
};

// The apps that are promoted, and which of them the player has not tapped yet.
class CrossPromotionsManager : public SingletonOf<CrossPromotionsManager> {
public:
    void Init();  // fetches their pictures, where the game's constants say so
    bool IsInit() const { return isInit; }

    static std::vector<std::string> GetAllData();       // those that lead somewhere
    static std::vector<std::string> GetNewDataCross();  // when all were tapped, the first
    static bool CheckHaveCross() { return !GetNewDataCross().empty(); }
    static void NoteClick(const std::string& link);

private:
    bool isInit = false;
};

}  // namespace game
