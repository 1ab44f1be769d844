#include "game/app/device/Language.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "engine/device/Device.h"

namespace kestrune {

namespace {

constexpr std::string_view SettingsKey = "DeviceLang";
constexpr int NotStored = -1;

// English comes first; a name with a region stands before the one without.
constexpr Language Languages[] = {
    {Language::English, "en", "en", "Loading World"},
    {9, "nl", "nl", "Wereld wordt geladen"},
    {14, "fr", "fr", "Chargement du monde"},
    {15, "de", "de", "Welt wird geladen"},
    {20, "id", "id", "Memuat dunia"},
    {21, "it", "it", "Caricamento del mondo"},
    {Language::Japanese, "ja", "ja", "ワールドを読み込み中"},
    {Language::Korean, "ko", "kr", "월드 불러오는 중"},
    {28, "pt", "pt", "Carregando o mundo"},
    {34, "es", "es", "Cargando el mundo"},
    {36, "th", "th", "กำลังโหลดโลก"},
    {37, "tr", "tr", "Dünya Yükleniyor"},
    {39, "vi", "vi", "Đang tải thế giới"},
    {41, "zh_TW", "zh_tw", "載入世界中"},
    {41, "zh_HK", "zh_tw", "載入世界中"},
    {40, "zh", "zh", "加载世界中"},
};

}  // namespace

const Language& Language::Of(int number) {
  const auto found = std::ranges::find(Languages, number, &Language::number);
  return found != std::end(Languages) ? *found : Languages[0];
}

int Language::NumberOf(std::string_view systemName) {
  const std::string_view withoutRegion = systemName.substr(0, systemName.find('_'));
  for (const Language& language : Languages)
    if (language.code == systemName || language.code == withoutRegion) return language.number;
  return English;
}

int Language::OfDevice() {
  const int stored = Settings::GetInt(SettingsKey, NotStored);
  return stored != NotStored ? stored : NumberOf(Device::Language());
}

bool Language::StoreFirst() {
  if (Settings::GetInt(SettingsKey, NotStored) != NotStored) return false;
  Settings::SetInt(SettingsKey, OfDevice());
  return true;
}

}  // namespace kestrune
