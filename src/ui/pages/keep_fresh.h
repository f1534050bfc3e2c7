#pragma once
#include <functional>

class BaseScrollView;
class Component;
class Object;

// Keeps true what a page tells of the player. `draw` fills it anew, at the same place of its lists, with the same
// choice and typed text:
//
//   void UIStall::onCreated() {
//       keepFresh(*this, [this] { ShowGoods(); });
//   }
//
// It runs once after each reply that brought news, after the functions of the request itself, and also below other
// pages. While a finger is down, something loads or a dialog asks, it waits. A page that was hidden is filled by
// onEnabled. What only shows a number or a dot, and may change at any time, listens with ClientData::whenChanged.
void keepFresh(Component& page, std::function<void()> draw);

// Belongs into a `draw` that the page's own requests run too: what they have drawn is not drawn once more.
void drawnFresh(const Component& page);

// For a page whose request failed: a list without rows says that it did not come. News don't draw the page as if it
// were empty, until its own request does.
void sayUnfetched(const Component& page, BaseScrollView& list);

// Fills pages in this object with what is known, while they still wait for more. False: there are none.
bool drawKnown(const Object& root);
