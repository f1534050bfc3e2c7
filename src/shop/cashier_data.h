#pragma once
#include "core/texts.h"
#include "core/time_columns.h"
#include "masterdata/display_rule.h"
#include "masterdata/quest_progress.h"
#include "net/item.h"
#include "net/play_log_limit.h"
#include "net/stuff.h"

// What a purchase on the platform needs; passed on unchanged.
struct VelnorPayment {
    RECORD(VelnorPayment)
    FIELD(Text, itemId);
    FIELD(Text, itemName);
    FIELD(int, unitPrice) = 0;
    FIELD(Text, description);
    FIELD(Text, imageUrl);
};

// What the cashier sells, and its prices in real money.
class CashierData {
public:
    enum class CATEGORY : int { DEFAULT, ACTIVITY, DAILY, QUALIFY, SPPACK };

    struct Product : PlayLogLimit, TimeColumns {
        RECORD(Product, PlayLogLimit)
        FIELD(Shared<::VelnorPayment>, VelnorPayment);
        FIELD(int, id) = 0;
        FIELD(Text, productID);      // of the platform; empty for what is paid with items
        FIELD(Shared<Item>, price);  // none for real money
        FIELD(Texts, name);
        FIELD(Texts, info);
        FIELD(CATEGORY, category) = CATEGORY::DEFAULT;
        FIELD(int, order) = 0;
        FIELD(int, limit) = 0;  // purchases in all; -1 for any number
        FIELD(int, billingTimes) = 0;
        FIELD(Text, atlasName);
        FIELD(Text, iconName);
        FIELD(QuestsByArea, preBattle);
        FIELD(int, accountLevel_down) = 0;  // the highest level that may buy, 0 for any
        FIELD(int, accountLevel_up) = 0;    // the lowest
        FIELD(Text, prefab_bundle);
        FIELD(Text, prefab_asset);
        FIELD(DisplayRule, displayRule) = DisplayRule::DEFAULT;
        FIELD(bool, displayOnLobby) = false;
        FIELD(bool, pointHint) = false;
        COLUMNS(TimeColumns)
        FIELD(List<Shared<ProductContent>>, products);
        FIELD(JsonValue, flagTime);  // special packs have one

        std::string GetName() const;
        std::string GetInfo() const;
        bool IsPaiedByRealMoney() const { return !price; }
        std::string GetCurreny() const;
        float GetPrice() const;            // -1 without a price in this edition, -2 without any
        Shared<Qualify> heldPass() const;  // the pass that it sells, if the player has it still
        int ProductsHasQualify() const;    // the first pass among its contents; -1 for none
        bool isUsedUp() const;             // its limit
        bool CanBuy() const;               // quests and levels that it asks for aside
        bool isOnOffer() const;            // the cashier shows it
    };
    struct Price {
        RECORD(Price)
        FIELD(Text, productID);
        FIELD(Map<Text, float>, price);  // by edition

        float GetPrice() const;  // -1 when this edition has none
    };

    static CashierData* GetInstance();
    Shared<Product> GetProduct(int id) const;
    Shared<Price> GetPriceByProductID(std::string_view productID) const;

    List<Shared<Product>> productList;
    List<Shared<Price>> cashPriceList;
};
