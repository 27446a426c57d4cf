#include "select_country_scene.h"

#include "base/content_check.h"
#include "base/device.h"
#include "design/game_tables.h"
#include "screens/picture_names.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

#include <sstream>

REGISTER_COMPONENT(SelectCountryScene)

void SelectCountryScene::OnOpenWith(const CountryQuestion& question) {
    m_question = question;
    const auto& known = GameTables::Instance().countries;
    const std::string& chosen = m_question.country;
    const std::string deviceCountry = Device::Country();
    m_rows.push_back({});
    if (known.contains(chosen)) AddCountry(chosen);
    if (known.contains(deviceCountry) && deviceCountry != chosen) AddCountry(deviceCountry);
    // The text lists letters and country codes in the order of the language: "A af eg ... B be".
    std::istringstream order(Ui::Get().texts.Get("country/order"));
    for (std::string word; order >> word;) known.contains(word) ? AddCountry(word) : AddLetter(word);
    letters->maxValue = float(m_letters.size());
    list->onScroll.Add<&SelectCountryScene::MarkLetters>(this);
    list->Bind(this);
    MarkLetters();
}

// A country missing from the order could not be chosen.
static const ContentCheck countries("countries", [](ContentCheck::Faults& faults) {
    const std::string order = " " + Ui::Get().texts.Get("country/order") + " ";
    for (const auto& [code, name] : DesignTables::LoadIgnoringFaults().countries) {
        const std::string location = "SocialDataLoader/country.csv, code " + code;
        if (!Ui::Get().pictures.Has(PictureNames::CountryFlag(code))) faults.Add(location, "no flag");
        if (order.find(" " + code + " ") == order.npos) faults.Add(location, "not in the text country/order");
    }
});

void SelectCountryScene::AddCountry(const std::string& country) {
    if (m_rows.back().to - m_rows.back().from == size_t(columns))
        m_rows.push_back({"", m_countries.size(), m_countries.size()});
    m_countries.push_back(country);
    ++m_rows.back().to;
}

void SelectCountryScene::AddLetter(const std::string& text) {
    if (m_countries.empty()) m_rows.clear();
    Node& copy = Instantiate(*letter, letter->Parent());
    copy.GetInChildren<Text>()->SetPlainText(text);
    copy.SetActive(true);
    m_letters.push_back({copy.Find("Mark"), CellCount()});
    m_rows.push_back({text, m_countries.size(), m_countries.size()});
}

void SelectCountryScene::ShowCell(int index, Node& cell) {
    const Row& row = m_rows[size_t(index)];
    cell.Find("Letter")->Get<Text>()->SetPlainText(row.letter);
    std::vector<Button*> buttons;
    cell.GetAll(buttons);
    for (size_t i = 0; i < buttons.size(); ++i) {
        Node& button = buttons[i]->GetNode();
        const size_t country = row.from + i;
        button.SetActive(country < row.to);
        if (country >= row.to) continue;
        button.name = m_countries[country];
        button.Find("Flag")->Get<Image>()->sprite = PictureNames::CountryFlag(m_countries[country]);
        button.Find("Name")->Get<Text>()->ShowKey("country/" + m_countries[country]);
        buttons[i]->click.number = float(country);
    }
}

void SelectCountryScene::Choose(int index) {
    if (m_question.answer) m_question.answer(m_countries[size_t(index)]);
    Close();
}

void SelectCountryScene::GoToLetter(float index) {
    if (m_letters.empty()) return;  // the order has no letters, or the screen was opened without a question
    list->ScrollToCell(m_letters[std::min(size_t(index), m_letters.size() - 1)].row);
}

void SelectCountryScene::MarkLetters() {
    letters->value = -1;  // so that the same letter can be tapped again
    const float from = list->Offset().y / rowHeight, to = from + list->ViewSize().y / rowHeight;
    for (size_t i = 0; i < m_letters.size(); ++i) {
        const int end = i + 1 < m_letters.size() ? m_letters[i + 1].row : CellCount();
        m_letters[i].mark->SetActive(float(end) > from && float(m_letters[i].row) < to);
    }
}
