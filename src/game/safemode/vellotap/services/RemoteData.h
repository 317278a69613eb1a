#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/safemode/vellotap/play/VibrationUtils.h"

namespace game::vellotap {

// What can be changed from afar; the name of a field is its key.
struct RemoteData : SingletonOf<RemoteData> {
    RemoteData();
    int ImproveLogicAOA = 0;
    std::string MediationDataSegment = "default";
    vellotap::VibrationConfig VibrationConfig;  // stays as it is built in
    std::string urlTSV;                         // the published song sheet: the setting vellotap.song_sheet
    int MaxRevive = 5;                          // the play has its own three
    DESCRIBED(RemoteData, ImproveLogicAOA, MediationDataSegment, urlTSV, MaxRevive)
};

}  // namespace game::vellotap
