/*
 * Keeps what differs between ad providers as data: where their files come from and go to, a
 * template and the symbols to define. The base class does the copying and deleting, and the
 * derived classes add a name and preset symbols.
 */
#pragma once
#include "game/config/app/BaseAdSdk.h"

namespace game {

// An ad provider whose files are copied into the project and taken out again.
class ProviderAdSdk : public BaseAdSdk {
public:
    // Each source has its target beside it; Install reads both, while Uninstall needs the targets
    // alone.
    std::string SdkPath, SdkTargetPath;
    std::string AdQualitySdkPath, AdQualitySdkTargetPath;
    std::string ScriptPath, ScriptTargetPath;
    std::string templateName;
    std::vector<std::string> defineSymbols;

    std::string TemplateName() const override { return templateName; }
    std::vector<std::string> ScriptingDefineSymbols() const override { return defineSymbols; }
    void Install() override;
    void Uninstall() override;
    DESCRIBED(ProviderAdSdk, SdkPath, SdkTargetPath, AdQualitySdkPath, AdQualitySdkTargetPath, ScriptPath,
              ScriptTargetPath, templateName, defineSymbols)

protected:
    // Used in the log lines of Install and Uninstall; it has no part in choosing the paths.
    virtual const char* Name() const { return "Provider"; }
};

class IronSourceAdSdk : public ProviderAdSdk {
public:
    // A preset for a newly made object; MaxAdSdk has none, so its symbols start out empty.
    IronSourceAdSdk() { defineSymbols = {"ADS_IRON_SOURCE"}; }
    DESCRIBED(IronSourceAdSdk)

private:
    const char* Name() const override { return "IronSource"; }
};
class MaxAdSdk : public ProviderAdSdk {
public:
    DESCRIBED(MaxAdSdk)

private:
    const char* Name() const override { return "Max"; }
};

}  // namespace game
