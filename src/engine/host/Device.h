#pragma once
#include "engine/base/PerRun.h"
#include "engine/base/types/Type.h"

namespace engine {

enum class Network : std::uint8_t { None, Mobile, Wifi };
DESCRIBED_ENUM(Network, None, Mobile, Wifi)
enum class Orientation : std::uint8_t { Portrait, Landscape };
DESCRIBED_ENUM(Orientation, Portrait, Landscape)
// What the player says, or has said, when asked for consent to tracking.
enum class Consent : std::uint8_t { NotRequired, Given, Refused };
DESCRIBED_ENUM(Consent, NotRequired, Given, Refused)
// A permission: settled before, or still open, with what the player will answer when asked.
enum class Permission : std::uint8_t { Granted, Denied, WillGrant, WillDeny };
DESCRIBED_ENUM(Permission, Granted, Denied, WillGrant, WillDeny)

// The Android phone that the game believes it runs on. Each fact may be set by code, by a script ("set phone.memory
// 2048") or for a whole run (--set phone.network=None).
struct Device {
    // The screen, held upright, in pixels. What is covered is left out of the safe area. TheScreen() follows by the
    // next frame.
    int width = 1080, height = 2340;
    float dpi = 440;
    int coveredTop = 0, coveredBottom = 0;
    int keyboardHeight = 0;  // of the one on the screen, while it is open
    Orientation orientation = Orientation::Portrait;
    int refreshRate = 60;

    std::string model = "Night Lane 5", name = "Phone", id = "6e6f637461766961";
    std::string system = "Android OS 13 / API-33";
    int apiLevel = 33;
    std::string processor = "ARM64";
    int processors = 8, processorMegahertz = 2400;
    int memory = 6144, graphicsMemory = 2048;  // in megabytes
    std::int64_t storage = 131072, freeStorage = 65536;

    Network network = Network::Wifi;
    std::string carrier;
    std::vector<std::string> languages{"en-US"};  // the preferred one first
    std::string country = "US";
    std::string installSource;
    float battery = 1;

    // What the phone's services answer (docs/servers.md).
    Consent consent = Consent::NotRequired;
    Permission notifications = Permission::WillGrant;
    std::string shortcut;  // that the app was opened through; cleared once read
    int review = 1;        // the error code of the store's review dialog, as there is none; 0: it is shown
    std::string campaign;  // that led to the install
    std::string advertisingId = "5a3b1e00-0000-4000-8000-00000000ad1d";
    bool storeServices = true;  // which the analytics service depends on

    std::vector<std::string> FontFiles() const;  // of the system

    DESCRIBED(Device, width, height, dpi, coveredTop, coveredBottom, keyboardHeight, orientation, refreshRate, model,
              name, id, system, apiLevel, processor, processors, processorMegahertz, memory, graphicsMemory, storage,
              freeStorage, network, carrier, languages, country, installSource, battery, consent, notifications,
              shortcut, review, campaign, advertisingId, storeServices)
};

Device& TheDevice();

void FitScreenToDevice();  // TheScreen() becomes that of the phone, as it is held

}  // namespace engine
