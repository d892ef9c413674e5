using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    void Texts()
    {
        NeedRows<Language>("names are drawn from it", [.. Enumerable.Range(8001, 29), .. Enumerable.Range(8501, 29)]);
        NeedRows<Language>("the code names it", 997, 998, 999);
        NeedUnique(data.LanguageTable.All.Where(text => text.Index != ""), "Index", text => text.Index);
        foreach (var text in data.LanguageTable.All) NeedFormat(text, "Value", text.Value, 9);
    }
}
