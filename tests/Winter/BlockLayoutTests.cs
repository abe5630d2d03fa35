namespace Zumel.Tests;

public class BlockLayoutTests
{
    // Cells of half a metre; a block must be a metre wide.
    [Theory]
    [InlineData("aaaab|aaaab|aaaab|aaaab", "aaaaa|aaaaa|aaaaa|aaaaa", 4)]         // too thin: it joins its neighbour
    [InlineData("aaabbb|aaabbb|aaabbb", "aaabbb|aaabbb|aaabbb", 0)]
    [InlineData("aaa.b|aaa.b|aaa..", "aaa.b|aaa.b|aaa..", 0)]                      // thin, but nobody is beside it
    [InlineData("aaabccc|aaabccc|aaa.ccc", "aaaaccc|aaaaccc|aaa.ccc", 2)]          // of equals the one that came first
    public void Narrow_blocks_join_the_neighbour_they_lean_on(string before, string after, int changed)
    {
        var (rows, width) = (before.Split('|'), before.IndexOf('|'));
        var ids = string.Concat(rows).Select(c => c == '.' ? -1 : c - 'a').ToArray();
        Assert.Equal(changed, SnowBlockLayout.MergeNarrowRegions(ids, width, rows.Length, 0.5f, 0.5f, 1));
        Assert.Equal(after.Replace("|", ""), string.Concat(ids.Select(id => id < 0 ? '.' : (char)('a' + id))));
    }
}
