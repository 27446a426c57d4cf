#pragma once
#include "screens/screen.h"
#include "ui/list_view.h"
#include "ui/slider.h"

struct CountryQuestion {
    std::string country;  // the current choice
    std::function<void(const std::string& country)> answer;
    static constexpr const char* scene = "SelectCountryScene";
};

// Lists all countries by their names in the player's language, the player's own country first. A slider with letters
// scrolls the list.
class SelectCountryScene : public ScreenWithData<CountryQuestion>, public ListSource {
public:
    Ref<ListView> list;
    Ref<Slider> letters;
    Ref<Node> letter;  // a template, copied beside itself
    float rowHeight = 72;
    int columns = 3;
    FIELDS(Screen, list, letters, letter, rowHeight, columns)
    OPERATIONS(Screen, Choose, GoToLetter)

    void OnOpenWith(const CountryQuestion& question) override;
    void Choose(int index);
    void GoToLetter(float index);

    int CellCount() override { return int(m_rows.size()); }
    float CellSize(int) override { return rowHeight; }
    void ShowCell(int index, Node& cell) override;

private:
    struct Row {
        std::string letter;  // only in the first row of a letter
        size_t from, to;     // in m_countries
    };
    struct Letter {
        Ref<Node> mark;  // shown while countries of the letter are in view
        int row;
    };
    void AddCountry(const std::string& country);
    void AddLetter(const std::string& text);
    void MarkLetters();
    CountryQuestion m_question;
    std::vector<std::string> m_countries;
    std::vector<Row> m_rows;
    std::vector<Letter> m_letters;
};
