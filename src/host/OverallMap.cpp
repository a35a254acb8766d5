/*
 * Opens the page of the overall map, marks the player's city on its picture, and animates the
 * picture. Show has to create the page before the city can be placed, since the location depends
 * on the size of the picture. Zoom and ScrollTo look the picture up by the name of the page at
 * each call, and their result tells whether it was found.
 */
#include "host/OverallMap.h"

#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/UIManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

namespace zgame {
namespace {
constexpr char kPage[] = "Host/overall_map";
constexpr double kWorldMapScale = 40;  // from this scale of the picture on, the overall map closes

void OnTouched(const Node&) { TriggerOverallViewMapTouchEvent(); }
}  // namespace

void COverallMapView::CreateOverallViewPage() { Note(__func__); }
void COverallMapView::RefreshOverallViewLandPage() { Note("RefreshOverallViewLandPage"); }
void COverallMapView::CloseOverallViewPage() { CUIManger::GetInstance().ClosePageLayerByName(kPage); }

void COverallMapView::Show() {
  const Page page = CUIManger::GetInstance().CreatePageLayerByFileName(kPage);
  page.findByName("Background").addTouchEventListener(&OnTouched);
  const Button city(page.findByName("City"));
  city.setTitleText(CDataManager::GetInstance().GetTextChar("LC_OTHER_Map_Cityname"));
  city.setPosition(GetPlayerLocation());
  city.addTouchEventListener(&OnTouched);
}

Node COverallMapView::GetScrollViewWidget() const {
  return CUIManger::GetInstance().GetPageLayerByName(kPage).findByName("Picture");
}

Point COverallMapView::GetPlayerLocation() const {
  const CAccountData& account = CAccountData::GetInstance();
  const Size picture = GetScrollViewWidget().getContentSize();
  const double tiles = CMapManager::GetInstance().GetMapSize();
  // The vertical axis is flipped: tile row 0 is at the top edge of the picture. With 512 tiles and
  // a picture of 1000 x 1000, tile (128, 128) is at (250, 750). `tiles` is a double, which keeps
  // the divisions from being cut to 0.
  return {account.GetPlayerTilePosX() / tiles * picture.width, (1 - account.GetPlayerTilePosY() / tiles) * picture.height};
}

bool COverallMapView::Zoom(double scale, double seconds, std::function<void()> atEnd) const {
  const Node picture = GetScrollViewWidget();
  picture.runAction(Sequence({ScaleTo(seconds, scale), CallFunc([scale, atEnd = std::move(atEnd)](const Node&) {
                                // The page is asked to close before `atEnd` is called, and only if
                                // the target scale is at least 40.
                                if (scale >= kWorldMapScale) CZGUtils::GetOverallMapView().CloseOverallViewPage();
                                atEnd();
                              })}));
  return static_cast<bool>(picture);
}

bool COverallMapView::ScrollTo(Point location, double seconds, std::function<void()> atEnd) const {
  const Node picture = GetScrollViewWidget();
  // The picture moves against the location: with the screen center at (500, 300), location (700,
  // 200) moves it to (-200, 100).
  picture.runAction(Sequence({MoveTo(seconds, CZGUtils::GetScreenCenterPos() - location),
                              CallFunc([atEnd = std::move(atEnd)](const Node&) { atEnd(); })}));
  return static_cast<bool>(picture);
}

}  // namespace zgame
